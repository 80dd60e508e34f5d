/*
 * Keeps recent messages in memory and hands them to waiting threads. Send numbers and stores a
 * message and wakes the waiters, and each looks for its own receivers. Delivery removes nothing,
 * so a caller must pass the last number it has seen.
 */
#include "server/Pushes.h"

#include <algorithm>

#include "engine/core/Random.h"

namespace vexmo::server {

namespace {
constexpr size_t MostKept = 10000;

int64_t Now() {
  return std::chrono::duration_cast<std::chrono::milliseconds>(std::chrono::system_clock::now().time_since_epoch())
      .count();
}
}  // namespace

void Pushes::Send(const std::string& receiver, Message message) {
  const std::lock_guard lock(_lock);
  // If the last number was 1000 and the clock says 1000 too, this gives 1001; no number comes
  // twice.
  message.number = _lastNumber = std::max(_lastNumber + 1, Now());  // grows over a restart too
  message.id = Random::Guid();
  _messages.emplace_back(receiver, std::move(message));
  if (_messages.size() > MostKept) _messages.pop_front();
  _news.notify_all();
}

void Pushes::Notify(const std::string& token, const std::string& observablePath) {
  const Json payload = {{"type", "NOTIFY_OBSERVABLE"}, {"observablePath", observablePath}};
  Message message;
  message.data = {{"corvel.type", "corvel.client.push"},
                  {"corvel.client.push.type", "NOTIFY_OBSERVABLE"},
                  {"corvel.client.push.payload", JsonText(payload)}};
  Send(token, std::move(message));
}

std::vector<Pushes::Message> Pushes::Wait(const std::set<std::string>& receivers, int64_t after,
                                          std::chrono::milliseconds longest) {
  std::unique_lock lock(_lock);
  std::vector<Message> news;
  // The check runs once before any waiting, so stored messages return at once. It adds news only
  // when it ends the wait, so nothing is gathered twice; after a timeout the list is empty.
  _news.wait_for(lock, longest, [&] {
    for (const auto& [receiver, message] : _messages)
      if (message.number > after && receivers.contains(receiver)) news.push_back(message);
    return _isStopped || !news.empty();
  });
  return news;
}

void Pushes::Stop() {
  const std::lock_guard lock(_lock);
  _isStopped = true;
  _news.notify_all();
}

}  // namespace vexmo::server
