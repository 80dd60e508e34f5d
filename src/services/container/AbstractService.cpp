/*
 * Takes a service from the first Get through its dependencies and setup to a reset. Get makes the
 * promise, gathers the dependencies, and starts the setup at once or after all of them have
 * resolved. The setup runs Initialize, whose end settles nothing by itself: the service must call
 * Resolve or Reject. ResetAndDispose forgets the promise, so callbacks from an earlier round have
 * to check that they still belong to the current one.
 */
#include "services/container/AbstractService.h"

#include "engine/core/Guarded.h"
#include "engine/core/Log.h"

namespace vexmo::services {

namespace {
std::string White(const std::string& name) { return "<color=white>" + name + "</color>"; }

std::string_view Text(PromiseState state) {
  return state == PromiseState::Pending ? "Pending" : state == PromiseState::Resolved ? "Resolved" : "Rejected";
}
}  // namespace

AbstractService::Readiness AbstractService::Get() {
  if (_promise) return *_promise;
  Log::Information("Creating Promise for " + White(Name()));
  const Readiness promise = _promise.emplace(Name());
  const auto logRejection = [this](const std::exception& error) {
    Log::Error("[service {}] <color=red>Rejected:</color> {}", White(Name()), error.what());
  };
  const auto finish = [this](AbstractService*) {
    Log::Information("Promise for {} - <color=#00FF00>DONE</color> {}", White(Name()), Text(PromiseState::Resolved));
    _isInitialized = true;
  };
  // Attached before the dependencies are gathered, so that a rejection from there is logged as
  // well.
  promise.Catch(this, logRejection).Then(this, finish).Done();
  CollectDependencies();
  _dependencies.empty() ? StartSetUp() : WaitForDependencies();
  _isDisposed = false;
  return promise;
}

void AbstractService::CollectDependencies() {
  for (const auto& [field, service] : Dependencies()) {
    if (!service) {
      const std::runtime_error error(fmt::format("An empty dependency for {} was found: {}", Name(), field));
      // Rejected before the throw: a later Get then returns the rejected promise instead of
      // starting again.
      Reject(error);
      throw error;
    }
    // A service named by two fields is kept once. The list outlives a reset, so this also stops
    // the next Get from adding everything again.
    if (std::find(_dependencies.begin(), _dependencies.end(), service) == _dependencies.end())
      _dependencies.push_back(service);
  }
}

void AbstractService::WaitForDependencies() {
  Log::Information("service {} has <color=white>{}</color> <color=#ff9900>dependencies</color>", White(Name()),
                   _dependencies.size());
  std::vector<Readiness> promises;
  for (const auto& dependency : _dependencies) {
    // Starts the dependency if nobody has asked for it yet. Dependencies must not form a circle,
    // or each would wait for the other's pending promise.
    promises.push_back(dependency->Get());
    Log::Information(
        "service {} <color=#ff9900>dependency</color> <color=white>{}</color> --> <color=yellow>{} Status: "
        "{}</color>",
        White(Name()), promises.size() - 1, dependency->Name(), Text(promises.back().State()));
  }
  // Both an empty _promise and one made by a later Get differ from this copy, so an old round
  // can't start the setup again or reject the new promise.
  const auto isForgotten = [this, promise = *_promise] { return _promise != promise; };  // by a reset meanwhile
  AllOf(promises)
      .Then(this,
            [this, isForgotten] {
              if (isForgotten()) return;
              Log::Information(
                  "<color=#ff9900>Dependencies</color> for {} - <color=#00FF00>ALL RESOLVED</color>. Will now "
                  "initialize and resolve the service itself.",
                  White(Name()));
              StartSetUp();
            })
      .Catch(this, [this, isForgotten](const std::exception& error) {
        if (isForgotten()) return;
        Log::Information("Promise for {} - <color=#ff0000>DEPENDENCY FAILED</color> ({})", White(Name()), error.what());
        Reject(std::current_exception());
      });
}

void AbstractService::StartSetUp() { _setUp = StartRoutine(SetUp()); }

Routine AbstractService::SetUp() {
  co_await NextFrame();  // whoever asked gets the promise first
  Routine initialize = Initialize();
  co_await initialize;
}

void AbstractService::Resolve() {
  if (!_promise || !_promise->IsPending()) return;
  Log::Information("Promise for {} - Resolving...", White(Name()));
  Readiness(*_promise).Resolve(this);  // a continuation may reset this
}

void AbstractService::Reject(const std::exception_ptr& error) {
  if (!_promise || !_promise->IsPending()) return;
  Log::Information("Promise for {} - Rejecting... ({})", White(Name()), MessageOf(error));
  // Called on a copy for the same reason as in Resolve.
  Readiness(*_promise).Reject(error);
}

// Keeps the message only; the type of the error is lost. Use the exception_ptr form to pass the
// original on.
void AbstractService::Reject(const std::exception& error) {
  Reject(std::make_exception_ptr(std::runtime_error(error.what())));
}

// Leaves the promise untouched: unless a reset follows, Get goes on returning it and starts no new
// setup.
void AbstractService::KillAnyAsyncJobs() {
  if (_setUp.IsRunning()) Log::Information("Polling task was cancelled! Exception: {} was reset", Name());
  _setUp.Stop();
}

// Also runs Dispose on a service that was never asked for, so Dispose must cope with Initialize
// not having run. Dependencies are reset first, even if others use them, and are already given up
// when Dispose runs. The old promise is dropped unsettled.
void AbstractService::ResetAndDispose() {
  KillAnyAsyncJobs();
  if (_isDisposed) return;
  Log::Information("<color=#ff9900>Reset: </color>" + White(Name()));
  _promise.reset();
  _isInitialized = false;
  for (const auto& dependency : _dependencies) dependency->ResetAndDispose();
  Dispose();
  StopRoutines();
  _isDisposed = true;
  Log::Information("<color=#00ff00>Reset complete: </color>" + White(Name()));
}

// Pending until the flag is set, also before the first Get, when there is no promise to read.
PromiseState AbstractService::GetState() const { return _isInitialized ? _promise->State() : PromiseState::Pending; }

}  // namespace vexmo::services
