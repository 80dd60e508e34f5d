#pragma once

#include <array>
#include <cstring>
#include <functional>
#include <memory>
#include <type_traits>

#include "engine/core/Owner.h"

namespace vexmo {

// A callback that falls silent, answering a default value, when its owner is gone. Two are equal when owner and
// method are, so a listener is removed by naming it again.
template <class Signature>
class Function;

template <class Result, class... Args>
class Function<Result(Args...)> {
 public:
  Function() = default;
  Function(std::nullptr_t) {}

  template <class Call>
    requires(std::is_invocable_r_v<Result, Call&, Args...> && !std::is_same_v<std::decay_t<Call>, Function>)
  Function(Call call) : _call(std::make_shared<std::function<Result(Args...)>>(std::move(call))) {}

  template <class T, class Call>
    requires std::is_invocable_r_v<Result, Call&, Args...>
  Function(T* owner, Call call) : Function(std::move(call)) {
    _owner = owner;
    _life = owner->Life();
  }

  template <class T, class Class>
  Function(T* owner, Result (Class::*inherited)(Args...)) {
    Result (T::*method)(Args...) = inherited;  // one type, so that listeners of two bases stay apart
    *this = Function(owner, [owner, method](Args... args) { return (owner->*method)(std::forward<Args>(args)...); });
    static_assert(sizeof method <= sizeof _method);
    std::memcpy(_method.data(), &method, sizeof method);
    _isMethod = true;
  }

  explicit operator bool() const { return _call != nullptr; }
  bool IsGone() const { return _owner && _life.expired(); }
  bool IsOf(const Owner* owner) const { return _owner == owner && !_life.expired(); }

  Result operator()(Args... args) const {
    if (!_call || IsGone()) return Result();
    const auto call = _call;  // the callback may replace the field that holds it
    return (*call)(std::forward<Args>(args)...);
  }

  friend bool operator==(const Function& a, const Function& b) {
    return a._isMethod && b._isMethod ? a._owner == b._owner && a._method == b._method : a._call == b._call;
  }

 private:
  std::shared_ptr<std::function<Result(Args...)>> _call;
  std::weak_ptr<const char> _life;
  const Owner* _owner = nullptr;
  std::array<char, 16> _method{};
  bool _isMethod = false;
};

template <class... Args>
using Action = Function<void(Args...)>;

}  // namespace vexmo
