/*
 * Puts a caught exception into words and logs it as an error.
 */
#include "engine/core/Guarded.h"

#include "engine/core/Log.h"

namespace vexmo {

std::string MessageOf(const std::exception_ptr& error) {
  try {
    // Its type shows only when it is thrown again; a null pointer isn't allowed.
    std::rethrow_exception(error);
  } catch (const std::exception& exception) {
    return exception.what();
  } catch (...) {
    return "unknown exception";
  }
}

void LogException(std::string_view origin, const std::exception_ptr& error) {
  Log::Error("{}: {}", origin, MessageOf(error));
}

}  // namespace vexmo
