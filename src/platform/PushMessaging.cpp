/*
 * Fetches push messages from the game server with one request at a time. The Listen routine first
 * announces the token, then loops: it waits for a listener, asks with the token, the topics and
 * the last number, and passes each message on. Connect or a changed set of topics drops the open
 * request, which wakes the loop to ask with the new address. Token and topics are stored on the
 * device, while the last number starts at 0 in each run.
 */
#include "platform/PushMessaging.h"

#include <SDL.h>

#include <algorithm>
#include <set>

#include "engine/core/Encoding.h"
#include "engine/core/Guarded.h"
#include "engine/core/Random.h"
#include "engine/core/Routine.h"
#include "engine/net/HttpRequest.h"
#include "platform/Desktop.h"
#include "platform/DeviceFiles.h"

namespace vexmo::platform {

namespace {
struct Subscription {
  std::string token;
  std::set<std::string> topics;

  static constexpr auto Fields() {
    return FieldTable(Field("token", &Subscription::token), Field("topics", &Subscription::topics));
  }
};

class LongPoll : public PushMessaging {
 public:
  LongPoll() {
    if (!_subscription.token.empty()) return;
    _subscription.token = ToHex(Random::SecureBytes(16));
    Save();
  }

  void Connect(const std::string& apiBase) override {
    _apiBase = apiBase;
    _request.reset();
    if (!_listening.IsRunning()) _listening = Routines::Start(Listen(), this, "push messages");
  }

  Promise<std::string> Token() override { return Promise<std::string>::Resolved(_subscription.token); }

  Promise<> Subscribe(const std::string& topic) override {
    if (_subscription.topics.insert(topic).second) Save();
    return Promise<>::Resolved();
  }
  Promise<> Unsubscribe(const std::string& topic) override {
    if (_subscription.topics.erase(topic) > 0) Save();
    return Promise<>::Resolved();
  }

 private:
  static constexpr double ShortestPause = 1, LongestPause = 5;

  void Save() {
    Remember("push.json", _subscription);
    _request.reset();  // the next one names the right topics
  }

  Routine Listen() {
    Until isTokenAwaited([this] { return !TokenReceived.IsEmpty(); });
    Until isMessageAwaited([this] { return !MessageReceived.IsEmpty(); });
    // A dropped request counts as answered; otherwise the loop would sleep on after Save or
    // Connect has reset it.
    Until isAnswered([this] { return !_request || _request->Done(); });
    co_await isTokenAwaited;
    Guarded("push token", [this] { TokenReceived(_subscription.token); });
    // Failures in a row lead to waits of 2, 4, 5 and again 5 seconds: a failure lifts the pause to
    // at least 1, and this step doubles it up to the limit. A readable answer sets it back to 0.
    for (double pause = 0;; pause = std::min(2 * pause, LongestPause)) {
      co_await RealSeconds(pause);
      co_await isMessageAwaited;
      _request = HttpRequest::Get(Address());
      co_await isAnswered;
      if (!_request) continue;
      // Moved out before the messages are handed on, since a listener may subscribe and thereby
      // reset the request.
      const HttpRequest answer = std::move(*_request);
      _request.reset();
      pause = std::max(pause, ShortestPause);
      if (answer.Error() || answer.Status() != 200) continue;
      Guarded("push messages", [&] {
        Receive(ParseJson(answer.Body()));
        pause = 0;
      });
    }
  }

  std::string Address() const {
    std::string topics;
    for (const std::string& topic : _subscription.topics) topics += (topics.empty() ? "" : ",") + EscapeUrl(topic);
    return fmt::format("{}push/poll?token={}&topics={}&after={}", _apiBase, _subscription.token, topics, _last);
  }

  void Receive(const Json& messages) {
    if (!messages.is_array()) throw JsonError("expected a list of messages");
    for (const Json& json : messages) {
      PushMessage message;
      Guarded("push message", [&] {
        FromJson(json, message);
        // As on a phone, the player only needs to be told outside the game.
        if (message.notification && !SDL_GetKeyboardFocus())
          ShowNotice(message.notification->title, message.notification->body);
        MessageReceived(message);
      });
      // This stands outside the guard, so a message whose listener threw is still counted and not
      // asked for again.
      if (message.number != 0) _last = message.number;
    }
  }

  Subscription _subscription = Recall<Subscription>("push.json");
  std::string _apiBase;
  int64_t _last = 0;
  std::optional<HttpRequest> _request;
  RoutineHandle _listening;
};
}  // namespace

std::unique_ptr<PushMessaging> PushMessaging::Make() { return std::make_unique<LongPoll>(); }

}  // namespace vexmo::platform
