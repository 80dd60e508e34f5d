/*
 * Gives tests a game without screens that logs in on their own server by name. MakeHub makes the
 * modules as assets and a hub template that names them, TestAccount sends the login and push
 * requests, and the accounts area answers the login on the server's side. RunFrame ties the two
 * together by giving open requests real time to finish before the next frame.
 */
#include "tests/support/GameClient.h"

#include "backend/VantorConfig.h"
#include "connector/records/AccountUpdates.h"
#include "engine/Engine.h"
#include "engine/net/AwaitsAnswer.h"
#include "engine/net/HttpRequest.h"
#include "server/core/Handlers.h"

namespace vexmo::support {

using namespace connector;

namespace {
struct RequestTestLogin : Request<SessionUser> {
  std::string player;

  static constexpr APIAttribute Attribute{.uri = "test/login", .requiresLogin = false};
  static constexpr auto Fields() { return ExtendFields<Request>(Field("player", &RequestTestLogin::player)); }
};

const server::Area accounts([](server::Handlers& handlers) {
  handlers.Table("test_players (id integer primary key, name text unique)");
  handlers.Answer<RequestTestLogin>([](const RequestTestLogin& request, server::Call& call) {
    // The name is unique and a repeat is ignored, so a player who logs in again keeps the id and
    // just gets a new session.
    call.database.Run("insert or ignore into test_players (name) values (?)", request.player);
    SessionUser user;
    user.userId = *call.database.Value<int64_t>("select id from test_players where name = ?", request.player);
    call.database.Run("insert or ignore into accounts (id, name, email) values (?, ?, '')", user.userId,
                      request.player);
    user.session = call.StartSession(user.userId);
    return user;
  });
});

template <class T>
std::string Make(const std::string& name, const Json& settings = Json::object()) {
  Assets::Make<T>(name, settings);
  return name;
}

backend::Vantor& MakeHub(const std::string& apiUrl, const std::string& player, const Json& modules) {
  Assets::Make<backend::VantorConfig>(
      "VantorConfig", {{"apiUrlOverride", apiUrl}, {"applicationKey", "vexmo"}, {"applicationName", "Vexmo"}});
  Json settings = {{"userMethods", Make<TestAccount>("TestAccount", {{"player", player}})},
                   {"commonMethods", Make<NoModule<0>>("NoCommon")},
                   {"commerceMethods", Make<NoModule<1>>("NoCommerce")},
                   {"eventMethods", Make<NoModule<2>>("NoEvents")}};
  // The caller's modules replace the idle ones under the same key, so this has to follow the
  // defaults.
  settings.update(modules);
  Templates::Add("Vantor", {{"Vantor", settings}});
  return *backend::Vantor::Instance();
}
}  // namespace

void TestAccount::LoginOrRegister() {
  RequestTestLogin request;
  request.player = _player;
  Send(request).Then(this, [this](const SessionUser& user) {
    // The id is set first, so that whatever the success sets off finds it through GetUserId.
    _userId = user.userId;
    OnLoginSuccess(backend::LoginResult::Corvel(user.userId, *user.session));
  });
}

Promise<SessionUser> TestAccount::RequestRegisterPushId(const std::string& token) {
  // Without the namespace the name would mean this method, not the request.
  connector::RequestRegisterPushId request;
  request.user.firebaseToken = token;
  // Kept only once the request has succeeded, since OnWillLogout takes a token here as one to
  // unregister.
  return Send(request).Then(this, [this, token](const SessionUser&) { _pushToken = token; });
}

Promise<> TestAccount::RequestUnregisterPushId(const std::string& token) {
  connector::RequestUnregisterPushId request;
  request.user.firebaseToken = token;
  return Send(request).Then(this, [this](const SessionUser&) { _pushToken.clear(); }).WithoutValue();
}

Promise<UserList> TestAccount::RequestReadUsers(const std::vector<std::string>& userIds) {
  connector::RequestReadUsers request;
  request.userIds = userIds;
  return Send(request);
}

Promise<> TestAccount::OnWillLogout() {
  return _pushToken.empty() ? Promise<>::Resolved() : RequestUnregisterPushId(_pushToken);
}

// The comma puts the test's clock in use before the hub is made. This relies on clock being
// declared ahead of hub in the class, as members are built in that order.
GameClient::GameClient(const std::string& apiUrl, const std::string& player, const Json& modules)
    : hub((Clock::Use(&clock), MakeHub(apiUrl, player, modules))) {}

bool GameClient::LogIn() {
  return RunUntil([this] { return hub.IsLoggedIn(); });
}

bool GameClient::Settle() {
  return RunUntil([end = Clock::SinceStart() + 10] { return Clock::SinceStart() > end && !AwaitsAnswer(); });
}

// The game's time stands still while the server works, but not for one that never answers.
void GameClient::RunFrame() {
  using namespace std::chrono_literals;
  // Measured on the real clock, as the loop runs no frame of the game. A request without an answer
  // holds up each frame for about 2 seconds.
  const auto end = std::chrono::steady_clock::now() + 2s;
  while (AwaitsAnswer() && std::chrono::steady_clock::now() < end) HttpRequest::Wait(5ms);
  vexmo::RunFrame();
}

}  // namespace vexmo::support
