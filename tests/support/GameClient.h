#pragma once

#include <string>
#include <vector>

#include "backend/Vantor.h"
#include "engine/core/Clock.h"
#include "tests/support/Until.h"

namespace vexmo::support {

// An account module that logs in on the test's server with nothing but a name.
class TestAccount : public backend::VantorMethods, public backend::IUserMethods {
 public:
  void LoginOrRegister() override;
  bool HasLocalUserData() const override { return _userId != 0; }
  int64_t GetUserId() const override { return _userId; }
  std::string GetPushToken() const override { return _pushToken; }
  Promise<connector::SessionUser> RequestRegisterPushId(const std::string& token) override;
  Promise<> RequestUnregisterPushId(const std::string& token) override;
  Promise<connector::UserList> RequestReadUsers(const std::vector<std::string>& userIds) override;
  Promise<> OnWillLogout() override;

  static constexpr auto Fields() { return FieldTable(Field("player", &TestAccount::_player)); }

 private:
  std::string _player;
  int64_t _userId = 0;
  std::string _pushToken;
};

// Holds the place of a module that the test doesn't need.
template <int place>
class NoModule : public backend::VantorMethods {};

// The game without its screens: the hub with its modules, and frames on a clock of the test's. Modules are named as in
// the hub's settings; those that aren't do nothing.
class GameClient {
 public:
  explicit GameClient(const std::string& apiUrl, const std::string& player = "Ada",
                      const Json& modules = Json::object());

  // False when it takes too long.
  template <class Condition>
  bool RunUntil(const Condition& isSo) {
    return support::RunUntil(clock, isSo, RunFrame);
  }
  bool LogIn();
  // Ten seconds of the game's time, and however long the server takes to answer.
  bool Settle();

  ManualClock clock{Clock::UtcNow()};
  backend::Vantor& hub;

 private:
  static void RunFrame();
};

}  // namespace vexmo::support
