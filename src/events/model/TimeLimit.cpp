#include "events/model/TimeLimit.h"

namespace vexmo::events {

DelayedCall StartTimeLimit(Action<const std::runtime_error&> onExpired) {
  constexpr double seconds = 12;
  return DelayedCall::After(seconds, [onExpired] { onExpired(std::runtime_error("the server doesn't answer")); });
}

}  // namespace vexmo::events
