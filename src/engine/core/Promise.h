#pragma once

#include <exception>
#include <functional>
#include <memory>
#include <optional>
#include <stdexcept>
#include <string>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/Guarded.h"

namespace vexmo {

// The next promise is rejected with this when a continuation's owner is gone; nobody reports it as unhandled.
struct OwnerGone : std::runtime_error {
  OwnerGone() : std::runtime_error("the owner of a continuation is gone") {}
};

enum class PromiseState { Pending, Resolved, Rejected };

struct Nothing {};

template <class T = void>
class Promise;

namespace promise {

struct StateBase {
  std::string name;
  std::exception_ptr error;
  std::vector<std::function<void()>> waiting;
  bool isHandled = false;  // somebody heard of the rejection, or will hear of it
  bool isCaught = false;   // somebody heard of it earlier in the chain
};

template <class T>
struct State : StateBase {
  std::optional<T> value;
};

void WatchRejection(std::shared_ptr<StateBase> state);

template <class T>
constexpr bool isPromise = false;
template <class T>
constexpr bool isPromise<Promise<T>> = true;

template <class T>
struct ValueOf {
  using Type = T;
};
template <class T>
struct ValueOf<Promise<T>> {
  using Type = T;
};

}  // namespace promise

// Rejections that no continuation took, with the promise's name. Reported once a frame.
Event<const std::string&, const std::exception_ptr&>& UnhandledRejection();
void ReportUnhandledRejections();

// Continuations run inside Resolve and Reject, in the order of their attaching, on the main thread; an exception in one
// rejects the promise that follows it. Copies share one state.
template <class T>
class Promise {
 public:
  using Value = std::conditional_t<std::is_void_v<T>, Nothing, T>;

  explicit Promise(std::string name = "") { _state->name = std::move(name); }

  static Promise Resolved(Value value = {}) {
    Promise promise;
    promise.Resolve(std::move(value));
    return promise;
  }
  template <class Error>
  static Promise Rejected(const Error& error) {
    Promise promise;
    promise.Reject(error);
    return promise;
  }

  void Resolve(Value value = {}) const {
    if (!IsPending()) return;
    _state->value = std::move(value);
    Continue();
  }
  void Reject(std::exception_ptr error) const {
    if (!IsPending()) return;
    _state->error = std::move(error);
    if (!_state->isHandled) promise::WatchRejection(_state);
    Continue();
  }
  template <class Error>
    requires std::is_base_of_v<std::exception, Error>
  void Reject(const Error& error) const {
    Reject(std::make_exception_ptr(error));
  }

  PromiseState State() const {
    return _state->value ? PromiseState::Resolved : _state->error ? PromiseState::Rejected : PromiseState::Pending;
  }
  bool IsPending() const { return State() == PromiseState::Pending; }
  bool IsResolved() const { return State() == PromiseState::Resolved; }
  bool IsRejected() const { return State() == PromiseState::Rejected; }
  const std::string& Name() const { return _state->name; }
  const std::exception_ptr& Error() const { return _state->error; }

  // The value, or the rejection thrown again.
  const Value& Get() const {
    _state->isHandled = true;
    if (_state->error) std::rethrow_exception(_state->error);
    return _state->value.value();
  }

  // The call's answer becomes the value of the next promise; a void call passes the value on, a promise is waited for.
  template <class Call>
  auto Then(Call call) const {
    using Answer = decltype(Invoke(call, std::declval<const Value&>()));
    using Next = std::conditional_t<std::is_void_v<Answer>, T, typename promise::ValueOf<Answer>::Type>;
    Promise<Next> next(_state->name);
    WhenSettled([state = _state.get(), next, call = std::move(call)]() mutable {
      if (state->error) return next.TakeRejection(state->error, state->isCaught);
      try {
        if constexpr (std::is_void_v<Answer>) {
          Invoke(call, *state->value);
          next.Resolve(*state->value);
        } else if constexpr (promise::isPromise<Answer>) {
          Invoke(call, *state->value).Forward(next);
        } else {
          next.Resolve(Invoke(call, *state->value));
        }
      } catch (...) {
        next.Reject(std::current_exception());
      }
    });
    return next;
  }
  template <class Call>
  auto Then(const Owner* owner, Call call) const {
    if constexpr (std::is_void_v<T>)
      return Then([life = owner->Life(), call = std::move(call)]() mutable {
        if (life.expired()) throw OwnerGone();
        return call();
      });
    else
      return Then([life = owner->Life(), call = std::move(call)](const Value& value) mutable {
        if (life.expired()) throw OwnerGone();
        return call(value);
      });
  }

  // Hears of the rejection, which the promises after it keep but nobody reports any more.
  template <class Call>
  Promise Catch(Call call) const {
    Promise next(_state->name);
    WhenSettled([state = _state.get(), next, call = std::move(call)]() mutable {
      if (!state->error) return next.Resolve(*state->value);
      try {
        std::rethrow_exception(state->error);
      } catch (const OwnerGone&) {
      } catch (const std::exception& error) {
        try {
          call(error);
        } catch (...) {
          return next.Reject(std::current_exception());
        }
      } catch (...) {
        return next.Reject(state->error);  // nothing that the call could be told
      }
      next.TakeRejection(state->error, true);
    });
    return next;
  }
  template <class Call>
  Promise Catch(const Owner* owner, Call call) const {
    return Catch([life = owner->Life(), call = std::move(call)](const std::exception& error) mutable {
      if (!life.expired()) call(error);
    });
  }

  // Runs either way and passes the outcome on.
  template <class Call>
  Promise Finally(Call call) const {
    Promise next(_state->name);
    WhenSettled([state = _state.get(), next, call = std::move(call)]() mutable {
      try {
        call();
      } catch (...) {
        return next.Reject(std::current_exception());
      }
      next.TakeOutcome(*state);
    });
    return next;
  }
  template <class Call>
  Promise Finally(const Owner* owner, Call call) const {
    return Finally([life = owner->Life(), call = std::move(call)]() mutable {
      if (!life.expired()) call();
    });
  }

  // Ends a chain whose rejection shall be reported, even when it was caught on the way here.
  void Done() const {
    OnSettled([end = Promise<>(Name())](const std::exception_ptr& error) {
      if (error) end.Reject(error);
    });
  }

  // Ends a chain with a call that gets the rejection, or none.
  void OnSettled(std::function<void(const std::exception_ptr&)> call) const {
    WhenSettled([state = _state.get(), call = std::move(call)] {
      Guarded([state] { return "promise " + state->name; }, [&] { call(state->error); });
    });
  }

  // Gives this promise's outcome to another one.
  void Forward(const Promise& other) const {
    WhenSettled([state = _state.get(), other] { other.TakeOutcome(*state); });
  }
  Promise<> WithoutValue() const {
    Promise<> next(_state->name);
    WhenSettled([state = _state.get(), next] {
      state->error ? next.TakeRejection(state->error, state->isCaught) : next.Resolve();
    });
    return next;
  }

  friend bool operator==(const Promise& a, const Promise& b) { return a._state == b._state; }

 private:
  template <class>
  friend class Promise;

  template <class Call>
  static decltype(auto) Invoke(Call& call, [[maybe_unused]] const Value& value) {
    if constexpr (std::is_void_v<T>)
      return call();
    else
      return call(value);
  }

  void TakeRejection(const std::exception_ptr& error, bool isCaught) const {
    if (IsPending()) _state->isCaught = isCaught;
    Reject(error);
  }
  void TakeOutcome(const promise::State<Value>& earlier) const {
    earlier.error ? TakeRejection(earlier.error, earlier.isCaught) : Resolve(*earlier.value);
  }

  // Both hold the state: a continuation may drop the last promise that does.
  void WhenSettled(std::function<void()> call) const {
    const auto state = _state;
    state->isHandled = true;
    IsPending() ? state->waiting.push_back(std::move(call)) : call();
  }
  void Continue() const {
    const auto state = _state;
    for (const auto& call : std::exchange(state->waiting, {})) call();
  }

  std::shared_ptr<promise::State<Value>> _state = std::make_shared<promise::State<Value>>();
};

// Resolves once all have, and rejects with the first rejection. No promises at all are all resolved.
template <class T>
Promise<> AllOf(const std::vector<Promise<T>>& promises) {
  Promise<> all;
  if (promises.empty()) all.Resolve();
  const auto left = std::make_shared<size_t>(promises.size());
  for (const auto& promise : promises)
    promise.OnSettled([all, left](const std::exception_ptr& error) {
      if (error) return all.Reject(error);
      if (--*left == 0) all.Resolve();
    });
  return all;
}

}  // namespace vexmo
