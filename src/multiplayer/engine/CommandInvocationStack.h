#pragma once

#include <functional>
#include <initializer_list>
#include <string>
#include <string_view>
#include <vector>

#include "multiplayer/engine/ByteArrayPayload.h"
#include "multiplayer/engine/DictionaryGenericPayload.h"

namespace vexmo::multiplayer {

// A command that was applied to a game.
struct CommonCommandInvocation {
  static constexpr int64_t System = -1;  // the invoker of what the server writes itself

  std::string Command;
  int64_t UtcTimeInMilliSeconds = 0;
  DictionaryGenericPayload GenericPayload;
  ByteArrayPayload Payload;
  int64_t InvokerUserId = 0;

  static constexpr auto Fields() {
    using I = CommonCommandInvocation;
    return FieldTable(Field("command", &I::Command), Field("utcTimeInMilliSeconds", &I::UtcTimeInMilliSeconds),
                      Field("dictionaryPayload", &I::GenericPayload), Field("bytePayload", &I::Payload),
                      Field("participantUserId", &I::InvokerUserId));
  }
};

// The history of a game, oldest first. The server may hold back its beginning, which the total still counts.
class CommandInvocationStack {
 public:
  using Invocation = CommonCommandInvocation;
  using Names = std::initializer_list<std::string_view>;
  using Predicate = std::function<bool(const Invocation&)>;

  int AvailableInvocations() const { return int(_invocations.size()); }
  int TotalInvocations() const { return _total; }

  const std::vector<Invocation>& GetAllAvailableInvocations() const { return _invocations; }
  std::vector<Invocation> GetAllAvailableInvocations(Names commands) const;

  // Pointers and references are good for as long as the stack is, unchanged.
  const Invocation* GetLastInvocation() const { return _invocations.empty() ? nullptr : &_invocations.back(); }
  const Invocation* GetLastInvocationOrNull(Names commands) const;
  const Invocation* GetLastInvocationByPredicateOrNull(const Predicate& predicate) const;
  // These two throw when there is none.
  const Invocation& GetLastInvocation(Names commands) const;
  const Invocation& GetLastInvocationByPredicate(const Predicate& predicate) const;

  void AddCommandInvocation(Invocation invocation);

  static constexpr auto Fields() {
    return FieldTable(Field("totalInvocations", &CommandInvocationStack::_total),
                      Field("invocations", &CommandInvocationStack::_invocations));
  }

 private:
  int _total = 0;
  std::vector<Invocation> _invocations;
};

}  // namespace vexmo::multiplayer
