#include "events/model/TimeLimit.h"

#include "backend/Vantor.h"

namespace vexmo::events {

DelayedCall StartTimeLimit(Action<const std::runtime_error&> onExpired) {
  constexpr double seconds = 12;
  if (auto* hub = backend::Vantor::Instance()) hub->QueueExecutor().RetryNow();
  return DelayedCall::After(seconds, [onExpired] { onExpired(std::runtime_error("the server doesn't answer")); });
}

}  // namespace vexmo::events
