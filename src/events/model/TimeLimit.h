#pragma once

#include "engine/core/DelayedCall.h"
#include "engine/core/Promise.h"

namespace vexmo::events {

DelayedCall StartTimeLimit(Action<const std::runtime_error&> onExpired);

// The hub retries a request for as long as the server is away. Where the player waits for the answer without a way
// back, this fails in its place.
template <class T>
Promise<T> WithTimeLimit(const Promise<T>& answer) {
  const Promise<T> limited(answer.Name());
  answer.Forward(limited);
  DelayedCall limit = StartTimeLimit([limited](const std::runtime_error& error) { limited.Reject(error); });
  limited.OnSettled([limit](const std::exception_ptr&) mutable { limit.Cancel(); });
  return limited;
}

}  // namespace vexmo::events
