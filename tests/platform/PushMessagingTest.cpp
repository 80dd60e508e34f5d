/*
 * Lets the push client poll a small local server and checks that messages arrive once, in order
 * and in spite of failures. PushServer plays back prepared answers on its own thread, while the
 * test moves a manual clock and runs frames until three messages have come.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <httplib.h>

#include <atomic>
#include <thread>

#include "engine/Engine.h"
#include "engine/core/Clock.h"
#include "engine/net/HttpRequest.h"
#include "platform/PushMessaging.h"

namespace vexmo::platform {

// Answers each request with the next messages, and notes from where the client wanted them.
class PushServer {
 public:
  explicit PushServer(std::vector<std::string> answers) : _answers(std::move(answers)) {
    _server.Get("/api/push/poll", [this](const httplib::Request& request, httplib::Response& response) {
      // Once the answers are used up, further polls get an empty list and are not noted, so
      // "after" holds one entry for each prepared answer.
      if (_next == _answers.size()) return response.set_content("[]", "application/json");
      after.push_back(request.get_param_value("after"));
      token = request.get_param_value("token");
      topics = request.get_param_value("topics");
      const std::string& answer = _answers[_next++];
      // An empty answer stands for a server that fails.
      response.status = answer.empty() ? 500 : 200;
      response.set_content(answer, "application/json");
    });
    _server.set_keep_alive_max_count(1);
    // The port is bound before the thread starts, so the address is known and the client can
    // connect at once.
    url = "http://127.0.0.1:" + std::to_string(_server.bind_to_any_port("127.0.0.1")) + "/api/";
    _thread = std::thread([this] { _server.listen_after_bind(); });
  }
  ~PushServer() {
    // Stopping ends the listening, without which the join would never return.
    _server.stop();
    _thread.join();
  }

  std::string url, token, topics;
  std::vector<std::string> after;

 private:
  httplib::Server _server;
  std::thread _thread;
  std::vector<std::string> _answers;
  std::atomic<size_t> _next = 0;
};

TEST(PushMessages, ComeOnceAndInOrder) {
  std::vector<std::string> received;
  std::string token;
  {
    PushServer server({
        R"([{"number": 3, "id": "a", "data": {"type": "round"}}, {"number": 4, "id": "b", "data": 1},
            {"number": 5, "id": "c"}])",
        "",
        R"([{"number": 9, "id": "d"}])",
    });
    PushMessaging& messaging = PushMessaging::Get();
    messaging.Subscribe("sv_SE arena");
    messaging.Subscribe("quiz");
    messaging.Subscribe("gone");
    messaging.Unsubscribe("gone");
    messaging.Connect(server.url);
    // Tokens are appended, so one announced twice would no longer equal the token the server saw.
    messaging.TokenReceived.Add({[&](const std::string& each) { token += each; }});
    messaging.MessageReceived.Add({[&](const PushMessage& message) {
      received.push_back(message.id);
      if (message.id == "a") {
        EXPECT_EQ(message.data.at("type"), "round");
        throw std::runtime_error("a listener that fails");
      }
    }});
    ManualClock clock;  // the pause after a failure is short for it
    Clock::Use(&clock);
    // Measured on the real clock, as the manual one moves with the loop and says nothing about a
    // hang.
    const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(10);
    while (received.size() < 3 && std::chrono::steady_clock::now() < end) {
      clock.Advance(0.1);
      RunFrame();
      HttpRequest::Wait(std::chrono::milliseconds(10));
    }
    // The first poll starts from 0 and brings 3 to 5. The second asks after 5 and fails, so the
    // third asks after 5 again and gets 9.
    EXPECT_THAT(server.after, testing::ElementsAre("0", "5", "5"));
    EXPECT_EQ(server.topics, "quiz,sv_SE arena");
    EXPECT_EQ(server.token, token);
  }
  // "b" is dropped because its data is no object, and the listener that throws on "a" does not
  // keep "c" from coming.
  EXPECT_THAT(received, testing::ElementsAre("a", "c", "d"));
  EndProcess();
  EXPECT_EQ(PushMessaging::Get().Token().Get(), token) << "kept over a restart";
}

}  // namespace vexmo::platform
