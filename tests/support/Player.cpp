/*
 * Signs a player in with a request made for tests, whose server side is in this file as well. The
 * constructor sends the user's id, the handler makes the account if need be and starts a session,
 * and the queue carries that session in what is asked later.
 */
#include "tests/support/Player.h"

#include "connector/FilePersistence.h"
#include "engine/core/Encoding.h"
#include "engine/data/Folders.h"
#include "engine/data/Secrets.h"
#include "server/core/Handlers.h"

namespace vexmo::support {

using namespace connector;

namespace {

struct SignInAnswer : Response {
  std::string session;

  static constexpr auto Fields() { return ExtendFields<Response>(Field("session", &SignInAnswer::session)); }
};
struct RequestSignInAs : Request<SignInAnswer> {
  int64_t player = 0;

  // The queue has no session yet when this goes out, so it can't require a login.
  static constexpr APIAttribute Attribute{.uri = "test/signInAs", .requiresLogin = false};
  static constexpr auto Fields() { return ExtendFields<Request>(Field("player", &RequestSignInAs::player)); }
};

const server::Area signIn([](server::Handlers& handlers) {
  handlers.Answer<RequestSignInAs>([](const RequestSignInAs& request, server::Call& call) {
    // An account that exists is left as it is, so the same id can sign in repeatedly. A new one
    // with id 5 is named player5.
    call.database.Run("insert or ignore into accounts (id, name, email) values (?1, 'player' || ?1, '')",
                      request.player);
    SignInAnswer answer;
    answer.session = call.StartSession(request.player);
    return answer;
  });
});

std::string Key() { return FromHex(Secrets::Get().key); }

}  // namespace

// Each user id has its own folder, which keeps several players in one test apart. Ask uses both
// the queue and the clock, so it has to wait for the constructor's body.
Player::Player(ManualClock& clock, const std::string& apiUrl, int64_t userId)
    : queue(apiUrl, "vexmo", std::make_shared<FilePersistence>(Folders::Data() / std::to_string(userId), Key()),
            std::make_shared<WebRequestHttpExecutor>(), Key()),
      _clock(clock) {
  RequestSignInAs request;
  request.player = userId;
  queue.Session = Ask(request).session;
  queue.UserId = userId;
}

}  // namespace vexmo::support
