#include "server/Pushes.h"

#include <algorithm>
#include <chrono>

#include "engine/core/Random.h"

namespace vexmo::server {

namespace {
constexpr size_t MostWaiting = 100;

int64_t Now() {
  return std::chrono::duration_cast<std::chrono::milliseconds>(std::chrono::system_clock::now().time_since_epoch())
      .count();
}
}  // namespace

void Pushes::Notify(const std::string& token, const std::string& observablePath) {
  const Json payload = {{"type", "NOTIFY_OBSERVABLE"}, {"observablePath", observablePath}};
  const std::lock_guard lock(_lock);
  _lastNumber = std::max(_lastNumber + 1, Now());  // goes on after a restart
  auto& messages = _waiting[token];
  messages.push_back({_lastNumber,
                      Random::Guid(),
                      {{"corvel.type", "corvel.client.push"},
                       {"corvel.client.push.type", "NOTIFY_OBSERVABLE"},
                       {"corvel.client.push.payload", JsonText(payload)}}});
  if (messages.size() > MostWaiting) messages.pop_front();
  _news.notify_all();
}

std::deque<PushMessage> Pushes::Wait(const std::string& token, int64_t after, std::chrono::milliseconds longest) {
  std::unique_lock lock(_lock);
  std::erase_if(_waiting[token], [after](const PushMessage& message) { return message.number <= after; });
  _news.wait_for(lock, longest, [&] { return _isStopped || !_waiting[token].empty(); });
  return _waiting[token];
}

void Pushes::Stop() {
  const std::lock_guard lock(_lock);
  _isStopped = true;
  _news.notify_all();
}

}  // namespace vexmo::server
