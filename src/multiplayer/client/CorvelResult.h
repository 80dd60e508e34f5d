/*
 * Carries either a value or an exception from a multiplayer call to its callback. HasError notes
 * in the object that the error was looked at, and Result throws until that has happened. Select
 * passes an outcome on as another type, so that a chain of conversions ends in one result that
 * holds the first error.
 */
#pragma once

#include <optional>
#include <string>

#include "connector/Errors.h"
#include "engine/core/Function.h"
#include "engine/core/Guarded.h"

namespace vexmo::multiplayer {

// The outcome of a multiplayer call. Its value can't be read before its error was looked at.
template <class T>
class CorvelResult {
 public:
  static CorvelResult CreateWithResult(T value) { return CorvelResult(std::move(value), nullptr); }
  // The value is default-made here, so T needs a default constructor. The pointer must not be
  // null, as a null one reads as success.
  static CorvelResult CreateWithError(std::exception_ptr error) { return CorvelResult({}, std::move(error)); }
  static CorvelResult CreateWithError(const std::string& message) {
    return CreateWithError(std::make_exception_ptr(connector::Error(message)));
  }

  bool HasError() const {
    // Mutable, because looking at the error is allowed on a const result. Error() and Exception()
    // don't set it.
    _checked = true;
    return _error != nullptr;
  }
  std::string Error() const { return _error ? MessageOf(_error) : ""; }
  const std::exception_ptr& Exception() const { return _error; }

  // The error when it is of this kind.
  template <class E>
  std::optional<E> GetError() const {
    // Rethrowing is how the type held by an exception_ptr is found out; classes derived from E
    // match too, and are returned as a plain E.
    try {
      if (_error) std::rethrow_exception(_error);
    } catch (const E& error) {
      return error;
    } catch (...) {
    }
    return std::nullopt;
  }

  const T& Result() const {
    if (!_checked) throw std::logic_error("error not checked");
    if (_error) throw std::logic_error("result has an error=" + Error());
    return _result;
  }

  const CorvelResult& ThrowExceptionIfError(const std::string& mark) const {
    if (HasError()) throw std::runtime_error("mark=" + mark + " failed with error " + Error());
    // Having called HasError, this can be followed directly by Result().
    return *this;
  }

  // The same error, or the value converted; what the conversion throws is the error.
  template <class Convert>
  auto Select(const Convert& convert) const {
    using Converted = CorvelResult<std::decay_t<std::invoke_result_t<const Convert&, const T&>>>;
    // The pointer is handed on as it is, so GetError still finds the kind of error after a
    // conversion. The new result starts unchecked.
    if (HasError()) return Converted::CreateWithError(_error);
    try {
      return Converted::CreateWithResult(convert(_result));
    } catch (...) {
      return Converted::CreateWithError(std::current_exception());
    }
  }

 private:
  CorvelResult(T value, std::exception_ptr error) : _result(std::move(value)), _error(std::move(error)) {}

  T _result;
  std::exception_ptr _error;
  mutable bool _checked = false;
};

template <class T>
using ResultCallback = Action<const CorvelResult<T>&>;

}  // namespace vexmo::multiplayer
