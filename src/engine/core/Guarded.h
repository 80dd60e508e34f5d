#pragma once

#include <exception>
#include <string>
#include <string_view>

namespace vexmo {

std::string MessageOf(const std::exception_ptr& error);
void LogException(std::string_view origin, const std::exception_ptr& error);

// An exception ends this call alone: it is logged with its origin, and the frame goes on.
template <class Origin, class Call>
void Guarded(const Origin& origin, Call&& call) {
  try {
    call();
  } catch (...) {
    if constexpr (std::is_invocable_v<const Origin&>)
      LogException(origin(), std::current_exception());
    else
      LogException(origin, std::current_exception());
  }
}

}  // namespace vexmo
