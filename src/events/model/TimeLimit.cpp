#include "events/model/TimeLimit.h"

#include "engine/core/Clock.h"
#include "engine/net/AwaitsAnswer.h"

namespace vexmo::events {

DelayedCall StartTimeLimit(Action<const std::runtime_error&> onExpired) {
  constexpr double silence = 12, longest = 45;
  // On a slow line an answer waits behind others, which show that the server is there.
  return DelayedCall::Every(silence, 1, [onExpired, end = Clock::WatchedTime() + longest] {
    if (SecondsSinceAnswer() >= silence || Clock::WatchedTime() >= end)
      onExpired(std::runtime_error("the server doesn't answer"));
  });
}

}  // namespace vexmo::events
