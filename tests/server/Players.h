/*
 * Gives server tests a running server and clients that talk to it over its API URL. One client is
 * the whole game, which starts without an account, and the others are bare players with fixed ids.
 */
#pragma once

#include <gmock/gmock.h>

#include "backend/spare/account/UserMethods.h"
#include "engine/data/Folders.h"
#include "server/core/Server.h"
#include "tests/support/GameClient.h"
#include "tests/support/Refusal.h"

namespace vexmo::server {

constexpr int64_t Minute = 60'000;

using support::RefusalOf;

// Waits in steps of 100 ms without giving up, so a request that never finishes would hang the
// test.
inline HttpRequest Finish(HttpRequest request) {
  while (!request.Done()) HttpRequest::Wait(std::chrono::milliseconds(100));
  return request;
}

// A server, a game with the account and friends modules that nobody has played yet, and two players elsewhere.
class Players : public testing::Test {
 protected:
  static constexpr int64_t Ben = 7, Cleo = 8, Nobody = 404;

  Players() {
    // Tests may register or log in only once the game has noticed that it has no account, so the
    // constructor runs it up to that point.
    EXPECT_TRUE(_game.RunUntil([&] { return _users.RegistrationRequired; }));
  }

  int64_t PlayAsGuest() {
    _users.RequestAutoRegister(true);
    EXPECT_TRUE(_game.LogIn());
    return _users.GetUserId();
  }
  template <class T>
  typename Promise<T>::Value Await(const Promise<T>& promise) {
    return support::Await(_game, promise);
  }
  template <class T>
  std::string Refusal(const Promise<T>& promise) {
    return RefusalOf(_game, promise);
  }
  template <class... Values>
  void Sql(std::string_view sql, const Values&... values) {
    _server.WithDatabase([&](Database& database) { database.Run(sql, values...); });
  }

  // The order of the members matters: the clients need the server's URL, and the modules must be
  // loaded before one is looked up by name. Destruction runs backwards, so the clients go before
  // the server.
  Server _server{{.folder = Folders::Data() / "server"}};
  support::GameClient _game{
      _server.ApiUrl(), "", {{"userMethods", "UserMethods"}, {"additionalMethods", {"FriendMethods"}}}};
  backend::UserMethods& _users = Assets::Named<backend::UserMethods>("UserMethods");
  support::Player _ben{_game.clock, _server.ApiUrl(), Ben}, _cleo{_game.clock, _server.ApiUrl(), Cleo};
};

}  // namespace vexmo::server
