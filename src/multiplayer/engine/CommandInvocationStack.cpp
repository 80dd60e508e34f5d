/*
 * Searches the history of a game by command name or by predicate. The name lookups build a
 * predicate with IsOneOf, and the throwing lookups rest on those that return null. Only
 * invocations that are held here can be found, whatever the total says.
 */
#include "multiplayer/engine/CommandInvocationStack.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/core/TypeName.h"

namespace vexmo::multiplayer {

namespace {
// Copying an initializer_list doesn't copy its names, so the predicate must not outlive the call
// that was given them.
auto IsOneOf(CommandInvocationStack::Names commands) {
  return [commands](const CommonCommandInvocation& invocation) {
    return std::find(commands.begin(), commands.end(), invocation.Command) != commands.end();
  };
}
}  // namespace

std::vector<CommonCommandInvocation> CommandInvocationStack::GetAllAvailableInvocations(Names commands) const {
  std::vector<Invocation> found;
  std::copy_if(_invocations.begin(), _invocations.end(), std::back_inserter(found), IsOneOf(commands));
  return found;
}

const CommonCommandInvocation* CommandInvocationStack::GetLastInvocationOrNull(Names commands) const {
  return GetLastInvocationByPredicateOrNull(IsOneOf(commands));
}

const CommonCommandInvocation* CommandInvocationStack::GetLastInvocationByPredicateOrNull(
    const Predicate& predicate) const {
  // Searching from the back finds the newest match first.
  const auto found = std::find_if(_invocations.rbegin(), _invocations.rend(), predicate);
  return found == _invocations.rend() ? nullptr : &*found;
}

const CommonCommandInvocation& CommandInvocationStack::GetLastInvocation(Names commands) const {
  if (const Invocation* found = GetLastInvocationOrNull(commands)) return *found;
  throw std::runtime_error(fmt::format("could not find a invocation of commands {}", fmt::join(commands, ", ")));
}

const CommonCommandInvocation& CommandInvocationStack::GetLastInvocationByPredicate(const Predicate& predicate) const {
  if (const Invocation* found = GetLastInvocationByPredicateOrNull(predicate)) return *found;
  throw std::runtime_error("could not find a invocation that matches the predicate: " +
                           TypeName(predicate.target_type()));
}

void CommandInvocationStack::AddCommandInvocation(Invocation invocation) {
  _invocations.push_back(std::move(invocation));
  // Counted apart from the list: with 50 in total and 20 held, adding one gives 51 and 21.
  ++_total;
}

}  // namespace vexmo::multiplayer
