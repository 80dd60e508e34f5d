/*
 * Sends real requests to a small server in the same process, listening on a free port of this
 * machine. The server answers on its own thread while the test thread polls Done and sleeps in
 * Wait, mostly through Finished. Each path of the server provokes one behaviour: an echo, a form,
 * a status, a redirect, a delay or a body without end. Two tests differ: one adds a server with a
 * self-signed certificate, the other holds answers back by a hand-moved clock.
 */
#include <gtest/gtest.h>
#include <httplib.h>

#include <atomic>
#include <thread>

#include "engine/core/Clock.h"
#include "engine/data/Files.h"
#include "engine/data/Folders.h"
#include "engine/net/AwaitsAnswer.h"
#include "engine/net/HttpRequest.h"
#include "engine/net/SlowLine.h"

namespace vexmo {

class Http : public testing::Test {
 protected:
  Http() {
    _server.Post("/echo", [this](const httplib::Request& request, httplib::Response& response) {
      _isAsked = true;
      response.set_header("X-Session", request.get_header_value("payload-session"));
      response.set_header("X-Type", request.get_header_value("Content-Type"));
      response.set_content(request.body, "application/octet-stream");
    });
    _server.Post("/form", [](const httplib::Request& request, httplib::Response& response) {
      const auto file = request.get_file_value("file");
      response.set_content(request.get_file_value("id").content + file.filename + file.content_type + file.content, "");
    });
    // 304 for the known tag and 404 otherwise, so one path serves both status checks.
    _server.Get("/picture", [](const httplib::Request& request, httplib::Response& response) {
      response.status = request.get_header_value("If-None-Match") == "v1" ? 304 : 404;
    });
    _server.Get("/away", [](const httplib::Request&, httplib::Response& response) {
      response.set_redirect("http://example.invalid/");
    });
    _server.Get("/slow", [](const httplib::Request&, httplib::Response&) {
      std::this_thread::sleep_for(std::chrono::milliseconds(300));
    });
    // Never reports an end, so the client has to break off by itself. write turns false once the
    // client is gone, which ends the sending.
    _server.Get("/endless", [](const httplib::Request&, httplib::Response& response) {
      response.set_chunked_content_provider("image/png", [](size_t, httplib::DataSink& sink) {
        static const std::string bytes(1 << 20, 'x');
        return sink.write(bytes.data(), bytes.size());
      });
    });
    _server.set_keep_alive_max_count(1);  // it would wait for more before it stops
    // Binding comes before the thread starts, so the port is known and _url complete before a test
    // can send.
    _url = "http://127.0.0.1:" + std::to_string(_server.bind_to_any_port("127.0.0.1"));
    _thread = std::thread([this] { _server.listen_after_bind(); });
  }
  ~Http() override {
    // stop lets the listening call return; without it join would wait forever, and without join
    // the thread's destructor would end the program.
    _server.stop();
    _thread.join();
  }

  static HttpRequest Finished(HttpRequest request) {
    while (!request.Done()) HttpRequest::Wait(std::chrono::seconds(1));
    return request;
  }

  std::string _url;
  // Written by the server's thread and read by the test's, hence atomic.
  std::atomic<bool> _isAsked = false;

 private:
  httplib::Server _server;
  std::thread _thread;
};

TEST_F(Http, SendsAndReceivesBytes) {
  std::string body(200'000, 'x');
  // Text handling that stops at a zero byte would cut the body to 7 bytes.
  body[7] = '\0';
  const auto request = Finished(
      HttpRequest::Post(_url + "/echo", body, {{"Content-Type", "application/json"}, {"payload-session", "0AFF"}}));
  EXPECT_FALSE(request.Error()) << request.ErrorMessage();
  EXPECT_EQ(request.Status(), 200);
  // Compared inside EXPECT_TRUE, so a failure doesn't print 200,000 characters twice.
  EXPECT_TRUE(request.Body() == body);
  // The server wrote X-Session; names of headers are matched whatever their case.
  EXPECT_EQ(request.Header("x-session"), "0AFF");
  EXPECT_EQ(request.Header("X-Type"), "application/json");
  EXPECT_EQ(request.Header("ETag"), std::nullopt);
  EXPECT_EQ(Finished(HttpRequest::Post(_url + "/echo", "")).Body(), "");
}

TEST_F(Http, AsksBeforeALongFrame) {
  const auto request = HttpRequest::Post(_url + "/echo", "now");
  // Neither Done nor Wait is called here, so the request has to get out without help from the
  // caller, within 5 seconds.
  for (int tries = 0; tries < 500 && !_isAsked; ++tries) std::this_thread::sleep_for(std::chrono::milliseconds(10));
  EXPECT_TRUE(_isAsked);
}

TEST_F(Http, TakesNoProxyToThisMachine) {
  // Nothing is expected to listen on port 1, so a request that took this proxy would fail.
  setenv("http_proxy", "http://127.0.0.1:1", true);
  const auto request = Finished(HttpRequest::Post(_url + "/echo", "here"));
  unsetenv("http_proxy");
  EXPECT_EQ(request.Body(), "here") << request.ErrorMessage();
}

TEST_F(Http, SendsForms) {
  const auto request =
      Finished(HttpRequest::PostForm(_url + "/form", {{"id", "7"}, {"file", "bytes", "a.jpg", "image/jpeg"}}));
  EXPECT_EQ(request.Body(), "7a.jpgimage/jpegbytes");
}

TEST_F(Http, TellsAnErrorStatusFromNoAnswer) {
  const auto missing = Finished(HttpRequest::Get(_url + "/picture"));
  // Error means that no usable answer came. A 404 is an answer, told by its status alone.
  EXPECT_FALSE(missing.Error());
  EXPECT_EQ(missing.Status(), 404);
  EXPECT_EQ(Finished(HttpRequest::Get(_url + "/picture", {{"If-None-Match", "v1"}})).Status(), 304);

  // None of these may yield an answer: a closed port, plain http to another host, a scheme that
  // isn't for the web, no address at all, and a redirect to a host name reserved never to exist.
  for (const std::string& url : {std::string("http://127.0.0.1:1/"), std::string("http://example.com/"),
                                 std::string("file:///etc/passwd"), std::string("nonsense"), _url + "/away"}) {
    const auto refused = Finished(HttpRequest::Get(url));
    EXPECT_TRUE(refused.Error()) << url;
    EXPECT_NE(refused.ErrorMessage(), "");
  }
  // The line break would start a second header. Sent without it, the request would get a 404 for
  // the root path, which is no Error.
  EXPECT_TRUE(Finished(HttpRequest::Get(_url, {{"A", "b\r\nC: d"}})).Error());
  EXPECT_TRUE(Finished(HttpRequest::Get(_url + "/endless")).Error());
}

TEST_F(Http, RefusesACertificateThatNobodyVouchesFor) {
  Files::CreateFolder(Folders::Data());
  const std::string certificate = Folders::Data() / "certificate", key = Folders::Data() / "key";
  const std::string make =
      "openssl req -x509 -newkey ed25519 -nodes -subj /CN=own -addext subjectAltName=IP:127.0.0.1 -out '" +
      certificate + "' -keyout '" + key + "' 2>/dev/null";
  ASSERT_EQ(std::system(make.c_str()), 0);
  httplib::SSLServer server(certificate.c_str(), key.c_str());
  const int port = server.bind_to_any_port("127.0.0.1");
  // Declared after the server, so it is joined before the server is destroyed; stop below has to
  // come first or that join would not return.
  const std::jthread serving([&] { server.listen_after_bind(); });

  const auto request = Finished(HttpRequest::Get("https://127.0.0.1:" + std::to_string(port)));
  server.stop();
  EXPECT_TRUE(request.Error());
  EXPECT_NE(request.ErrorMessage().find("certificate"), std::string::npos) << request.ErrorMessage();
}

TEST_F(Http, RunsManyAtOnceAndDropsWhatNobodyWants) {
  const auto start = std::chrono::steady_clock::now();
  std::vector<HttpRequest> requests;
  for (int i = 0; i < 4; ++i) requests.push_back(HttpRequest::Get(_url + "/slow"));
  // Dropping the handle gives the request up, and the final Wait must not count it any more.
  requests.erase(requests.begin());
  for (auto& request : requests)
    while (!request.Done()) HttpRequest::Wait(std::chrono::seconds(1));
  // One after another, three answers of 300 ms would take at least 900.
  EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::milliseconds(900));
  EXPECT_FALSE(HttpRequest::Wait(std::chrono::seconds(1))) << "nothing left to wait for";
}

TEST_F(Http, HoldsAnswersBackOnASlowLine) {
  ManualClock clock;
  Clock::Use(&clock);
  // The seconds are told by the hand-moved clock, while the answers themselves arrive in real
  // time.
  SlowLine::Use([](const std::string& url) { return url.ends_with("echo") ? 4 : 2; });
  auto slow = HttpRequest::Post(_url + "/echo", "a"), faster = HttpRequest::Get(_url + "/picture");
  while (AwaitsAnswer()) HttpRequest::Wait(std::chrono::seconds(1));
  // The loop has ended although nothing is done: AwaitsAnswer looks at the network only, not at
  // answers held back.
  EXPECT_FALSE(faster.Done());
  clock.Advance(2);
  EXPECT_TRUE(faster.Done());
  EXPECT_FALSE(slow.Done());
  EXPECT_TRUE(SlowLine::HoldsAnswer());
  clock.Advance(2);
  EXPECT_TRUE(slow.Done());
  EXPECT_FALSE(SlowLine::HoldsAnswer());
}

}  // namespace vexmo
