/*
 * Runs the client's queue against a server with a small bank and breaks things between them:
 * answers get lost, either side is killed, writing fails. The bank adds each deposit to the user's
 * balance and answers with the sum, so a deposit that was lost or done twice shows in the next
 * number. A test connects first, which signs in and takes up stored requests, then drives clock
 * and queue together until a condition holds. The last test goes without the queue and posts
 * bodies of its own making.
 */
#include <gmock/gmock.h>
#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include "connector/Encryption.h"
#include "connector/FilePersistence.h"
#include "connector/QueueExecutor.h"
#include "engine/core/Encoding.h"
#include "engine/core/Random.h"
#include "engine/data/Files.h"
#include "engine/data/Folders.h"
#include "server/core/Server.h"
#include "tests/support/FileSizeLimit.h"
#include "tests/support/ServerProcess.h"
#include "tests/support/Until.h"

namespace vexmo::server {
namespace {

using connector::APIAttribute;
using connector::QueueExecutor;
using connector::Request;
using connector::Response;

struct SignedIn : Response {
  int64_t userId = 0;
  std::string session;

  static constexpr auto Fields() {
    return ExtendFields<Response>(Field("userId", &SignedIn::userId), Field("session", &SignedIn::session));
  }
};
struct RequestSignIn : Request<SignedIn> {
  static constexpr APIAttribute Attribute{.uri = "test/signIn", .requiresLogin = false};
};

struct Balance : Response {
  int amount = 0;

  static constexpr auto Fields() { return ExtendFields<Response>(Field("amount", &Balance::amount)); }
};
// Being persisted, it outlives its queue: a later one on the same folder can send it.
struct RequestDeposit : Request<Balance> {
  int amount = 0;
  bool killsServer = false;  // the first time, when the money is in

  static constexpr APIAttribute Attribute{.uri = "test/deposit", .persisted = true};
  static constexpr auto Fields() {
    return ExtendFields<Request>(Field("amount", &RequestDeposit::amount),
                                 Field("killsServer", &RequestDeposit::killsServer));
  }
};

const Area bank([](Handlers& handlers) {
  handlers.Table("test_balances (user integer primary key, amount integer)");
  handlers.Answer<RequestSignIn>([](const RequestSignIn&, Call& call) {
    SignedIn answer;
    answer.userId = 42;
    answer.session = call.StartSession(42);
    return answer;
  });
  handlers.Answer<RequestDeposit>([](const RequestDeposit& request, Call& call) {
    call.database.Run(
        "insert into test_balances values (?, ?) on conflict (user) do update set amount = amount + excluded.amount",
        call.userId, request.amount);
    Balance answer;
    answer.amount = *call.database.Value<int>("select amount from test_balances where user = ?", call.userId);
    // The write has been made by now, so the refusal must also undo it: the tests expect the old
    // balance afterwards.
    if (answer.amount < 0) throw connector::ServerError("no funds", "");
    // At this point the row is changed but no answer has gone out. The file survives the process,
    // so WriteNew fails when the request is repeated and the handler gets to its answer.
    if (request.killsServer && Files::WriteNew(Folders::Data() / "killed", "")) kill(getpid(), SIGKILL);
    return answer;
  });
});

// Loses the answers that it is told to.
class LossyHttp : public connector::WebRequestHttpExecutor {
 public:
  int lost = 0;

  std::unique_ptr<connector::HttpResponse> Request(const std::string& url, const std::string& body,
                                                   const HttpHeaders& headers) override {
    // The real request goes first and is waited for, so the server has acted before its answer is
    // dropped.
    auto response = WebRequestHttpExecutor::Request(url, body, headers);
    if (lost == 0) return response;
    --lost;
    while (!response->Done()) HttpRequest::Wait(std::chrono::milliseconds(100));
    // Nothing is expected to listen on port 1, so the client sees a failed connection in place of
    // the answer.
    return WebRequestHttpExecutor::Request("http://127.0.0.1:1/", "", {});
  }
};

class ServerTest : public testing::Test {
 protected:
  ServerTest() { Clock::Use(&_clock); }

  // Each queue of a test stores in the same folder, which is how one takes over what another left.
  // User and session are set before the stored requests are queued, since those need a login.
  std::unique_ptr<QueueExecutor> Connect(const std::string& apiUrl) {
    auto queue = std::make_unique<QueueExecutor>(
        apiUrl, "vexmo", std::make_shared<connector::FilePersistence>(Folders::Data() / "vantor"), _http);
    const auto signedIn = queue->QueueRequest(RequestSignIn());
    EXPECT_TRUE(Run(*queue, [&] { return signedIn.IsResolved(); }));
    queue->UserId = signedIn.Get().userId;
    queue->Session = signedIn.Get().session;
    queue->QueuePersistedRequests();
    return queue;
  }
  template <class Condition>
  bool Run(QueueExecutor& queue, const Condition& isSo) {
    return support::RunUntil(_clock, isSo, [&] {
      Clock::Advance();
      queue.Update();
    });
  }
  // -1 means refused or not answered in time; it can't be a balance, since the bank refuses to go
  // below zero.
  int Deposit(QueueExecutor& queue, int amount, bool killsServer = false) {
    RequestDeposit request;
    request.amount = amount;
    request.killsServer = killsServer;
    const auto balance = queue.QueueRequest(request);
    return Run(queue, [&] { return !balance.IsPending(); }) && balance.IsResolved() ? balance.Get().amount : -1;
  }

  ManualClock _clock{Clock::UtcNow()};
  std::shared_ptr<LossyHttp> _http = std::make_shared<LossyHttp>();
};

TEST_F(ServerTest, AnswersARepeatedRequestWithoutDoingItAgain) {
  Server server({.folder = Folders::Data() / "server"});
  const auto queue = Connect(server.ApiUrl());
  EXPECT_EQ(Deposit(*queue, 5), 5);
  // With two answers lost the same deposit goes out three times, yet 5 becomes 10 and not 20.
  _http->lost = 2;
  EXPECT_EQ(Deposit(*queue, 5), 10);
  EXPECT_EQ(Deposit(*queue, 5), 15);
  EXPECT_EQ(Deposit(*queue, -100), -1);  // refused, so nothing is written
  EXPECT_EQ(Deposit(*queue, -15), 0);
}

TEST_F(ServerTest, KilledInTheMiddleOfARequestItLosesAndRepeatsNothing) {
  // A process of its own, so the kill in the handler ends the server and not the test.
  support::ServerProcess server;
  const auto queue = Connect(server.ApiUrl());
  EXPECT_EQ(Deposit(*queue, 5), 5);

  RequestDeposit request;
  request.amount = 3;
  request.killsServer = true;
  const auto balance = queue->QueueRequest(request);
  ASSERT_TRUE(Run(*queue, [&] { return Files::Exists(Folders::Data() / "killed"); }));
  server.Restart();
  ASSERT_TRUE(Run(*queue, [&] { return balance.IsResolved(); }));
  // 5 + 3: the deposit counts once, though the handler began it twice.
  EXPECT_EQ(balance.Get().amount, 8);
  server.Restart();
  EXPECT_EQ(Deposit(*queue, 1), 9);  // the session holds too
}

TEST_F(ServerTest, WhatItCantWriteItRefusesAndTakesLater) {
  Server server({.folder = Folders::Data() / "server"});
  const auto queue = Connect(server.ApiUrl());
  EXPECT_EQ(Deposit(*queue, 5), 5);
  RequestDeposit request;
  request.amount = 3;
  const auto balance = queue->QueueRequest(request);
  {
    const support::FileSizeLimit limit(100);
    // First the request has to be on its way, then the wait for its answer has to end, both under
    // the limit; otherwise the block could end before the server had tried to write.
    ASSERT_TRUE(Run(*queue, [&] { return queue->AwaitsAnswer(); }));
    ASSERT_TRUE(Run(*queue, [&] { return !queue->AwaitsAnswer(); }));
  }
  ASSERT_TRUE(Run(*queue, [&] { return balance.IsResolved(); }));
  EXPECT_EQ(balance.Get().amount, 8);
  EXPECT_EQ(Deposit(*queue, 1), 9);
}

TEST_F(ServerTest, AKilledClientSendsItsStoredRequestsAtTheNextStart) {
  support::ServerProcess server;
  // The child is the client. The kill at its end skips destructors and keeps it from running on
  // into the parent's half of the test.
  const pid_t client = fork();
  if (client == 0) {
    const auto queue = Connect(server.ApiUrl());
    for (int amount = 1; amount <= 10; ++amount) {
      RequestDeposit request;
      request.amount = amount;
      queue->QueueRequest(request);
    }
    Run(*queue, [&] { return queue->GetRequestsOut() == 5; });
    kill(getpid(), SIGKILL);
  }
  waitpid(client, nullptr, 0);
  const auto queue = Connect(server.ApiUrl());
  EXPECT_GT(queue->GetRequestsOut(), 0);
  // A deposit of 0 just reads the balance: 1 + 2 + ... + 10 = 55, whether a request was answered
  // before the kill or sent again.
  EXPECT_EQ(Deposit(*queue, 0), 55);
}

TEST_F(ServerTest, RefusesWhatIsNotFromThisGame) {
  Server server({.folder = Folders::Data() / "server"});
  const Secrets& secrets = Secrets::Get();
  const std::string key = FromHex(secrets.key), vector = Random::SecureBytes(16);
  const auto statusOf = [&](const std::string& path, const std::string& body) {
    HttpRequest request = HttpRequest::Post(server.ApiUrl() + path, body, {{"payload-session", ToHex(vector)}});
    while (!request.Done()) HttpRequest::Wait(std::chrono::milliseconds(100));
    return request.Status();
  };
  // The ticket covers path, session and time, so a body signed for one path doesn't fit another.
  const auto signedBody = [&](const std::string& path, int64_t time, const std::string& session = "") {
    const std::string timestamp = std::to_string(time);
    const Json request = {
        {"version", "1.0"},
        {"userId", 42},
        {"session", session},
        {"timestamp", timestamp},
        {"ticket", connector::Encryption::Ticket(secrets.signaturePrefix, "1.0", path, session, timestamp)}};
    return connector::Encryption::CompressEncrypt(JsonText(request), key, vector);
  };
  // In turn: not encrypted, encrypted but without a ticket, signed for another path, right, an
  // unknown path, and a session the server never gave.
  EXPECT_EQ(statusOf("test/signIn", "plain"), 400);
  EXPECT_EQ(statusOf("test/signIn", connector::Encryption::CompressEncrypt("{}", key, vector)), 403);
  EXPECT_EQ(statusOf("test/signIn", signedBody("test/deposit", server.Now())), 403);
  EXPECT_EQ(statusOf("test/signIn", signedBody("test/signIn", server.Now())), 200);
  EXPECT_EQ(statusOf("test/nothing", signedBody("test/nothing", server.Now())), 404);
  EXPECT_EQ(statusOf("test/deposit", signedBody("test/deposit", server.Now(), "guessed")), 500);
  const int64_t now = server.Now();
  server.ShiftClock(int64_t(72) * 3600 * 1000);
  EXPECT_EQ(statusOf("test/signIn", signedBody("test/signIn", now)), 200) << "a device's clock may be wrong";
}

}  // namespace
}  // namespace vexmo::server
