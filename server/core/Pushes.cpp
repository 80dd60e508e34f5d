/*
 * Holds messages for devices and hands them to requests that wait for them. Notify adds a message
 * and wakes the waiting threads, Wait sleeps until its token has news, and the number that a
 * device sends with its next request confirms what it has received. One mutex guards all of this.
 */
#include "server/core/Pushes.h"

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

void Pushes::Notify(const std::string& token, int64_t userId, const std::string& observablePath) {
  const Json payload = {{"type", "NOTIFY_OBSERVABLE"}, {"observablePath", observablePath}};
  Message message;
  message.id = Random::Guid();
  message.data = {{"corvel.type", "corvel.client.push"},
                  {"corvel.client.push.type", "NOTIFY_OBSERVABLE"},
                  {"corvel.client.push.payload", JsonText(payload)}};

  const std::lock_guard lock(_lock);
  // Numbers rise even if the clock goes back: after 1000, a clock at 900 gives 1001 and one at
  // 5000 gives 5000.
  message.number = _lastNumber = std::max(_lastNumber + 1, Now());  // grows over a restart too
  // The id and number are not part of data, so an equal notice that still waits is replaced by the
  // newer one.
  std::erase_if(_messages, [&](const Sent& sent) { return sent.token == token && sent.message.data == message.data; });
  _messages.push_back({token, userId, std::move(message)});
  if (_messages.size() > MostKept) _messages.pop_front();
  _news.notify_all();
}

void Pushes::ForgetAllBut(const std::string& token, int64_t userId) {
  const std::lock_guard lock(_lock);
  std::erase_if(_messages, [&](const Sent& sent) { return sent.token == token && sent.userId != userId; });
}

std::vector<Pushes::Message> Pushes::Wait(const std::string& token, bool hasPlayer, int64_t after,
                                          std::chrono::milliseconds longest) {
  std::unique_lock lock(_lock);
  // Pairs compare by the flag first and false is less than true, so {false, 7} is let go before
  // {true, 3}.
  if (_waiting.size() >= _mostWaiting && !_waiting.contains(token))
    _waiting.erase(std::ranges::min_element(_waiting, {}, [](const auto& each) { return each.second; }));
  if (after > _lastNumber) after = 0;  // from an earlier run
  std::erase_if(_messages, [&](const Sent& sent) { return sent.token == token && sent.message.number <= after; });
  const int64_t request = ++_lastRequest;
  _waiting[token] = {hasPlayer, request};
  const auto isLatest = [&] { return _waiting.contains(token) && _waiting.at(token).second == request; };
  // Wakes the request that was just replaced or let go, so that it sees it is no longer the
  // latest.
  _news.notify_all();

  std::vector<Message> news;
  // The first message found ends the wait, so no earlier round has left anything in the list.
  _news.wait_for(lock, longest, [&] {
    for (const Sent& sent : _messages)
      if (sent.message.number > after && sent.token == token) news.push_back(sent.message);
    return _isStopped || !news.empty() || !isLatest();
  });
  // After a newer request of the same token the entry belongs to that one and must stay.
  if (isLatest()) _waiting.erase(token);
  return news;
}

void Pushes::Stop() {
  const std::lock_guard lock(_lock);
  _isStopped = true;
  _news.notify_all();
}

}  // namespace vexmo::server
