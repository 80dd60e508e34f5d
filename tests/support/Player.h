#pragma once

#include "connector/QueueExecutor.h"
#include "engine/core/Clock.h"
#include "tests/support/Until.h"

namespace vexmo::support {

// Somebody with a session on a game server. The account is there when it is named.
class Player {
 public:
  Player(ManualClock& clock, const std::string& apiUrl, int64_t userId);

  // The answer, or what the server threw at the request.
  template <connector::IsRequest R>
  typename R::Answer Ask(const R& request) {
    const auto answer = queue.QueueRequest(request);
    const bool isAnswered = RunUntil(
        _clock, [&] { return !answer.IsPending(); }, [&] { queue.Update(); });
    if (!isAnswered) throw std::runtime_error("no answer to " + std::string(R::Attribute.uri));
    return answer.Get();
  }

  connector::QueueExecutor queue;

 private:
  ManualClock& _clock;
};

}  // namespace vexmo::support
