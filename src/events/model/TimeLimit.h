#pragma once

#include "engine/core/DelayedCall.h"
#include "engine/core/Promise.h"

namespace vexmo::events {

// The hub retries a request for as long as the server is away. Where the player waits for the answer without a way
// back, this fails in its place.
template <class T>
Promise<T> WithTimeLimit(const Promise<T>& answer) {
  constexpr double seconds = 12;
  const Promise<T> limited(answer.Name());
  answer.Forward(limited);
  DelayedCall limit =
      DelayedCall::After(seconds, [limited] { limited.Reject(std::runtime_error("the server doesn't answer")); });
  answer.OnSettled([limit](const std::exception_ptr&) mutable { limit.Cancel(); });
  return limited;
}

}  // namespace vexmo::events
