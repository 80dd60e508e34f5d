#pragma once

#include "account/VexmoUserMethods.h"
#include "account/migrations/MigrationSystem.h"
#include "account/state/VexmoUserStateMethods.h"
#include "engine/objects/Template.h"
#include "tests/support/GameClient.h"

namespace vexmo::account {

// The game with its account and documents, but without screens.
struct Phone : Owner {
  explicit Phone(const std::string& apiUrl)
      : game(apiUrl, "",
             {{"userMethods", "VexmoUserMethods"},
              {"commonMethods", "CommonMethods"},
              {"additionalMethods", {"VexmoUserStateMethods"}}}) {
    Instantiate(Templates::Named("MigrationSystem"));
    states.UserStateUpdate.Add({this, [this] { ++updates; }});
    user.OnLoginError.Add({&screens, [this](const std::exception& error) { loginError = error.what(); }});
  }

  // False when it takes too long.
  template <class Condition>
  bool Run(const Condition& isSo) {
    return game.RunUntil(isSo);
  }
  // Until the documents have reached the server.
  bool RunUntilUpdated() {
    return Run([this, before = updates] { return updates > before; });
  }
  template <class T>
  bool Settle(const Promise<T>& promise) {
    promise.OnSettled([](const std::exception_ptr&) {});
    return Run([&] { return !promise.IsPending(); }) && promise.IsResolved();
  }
  // Their requests keep their order: the first of ours follows every read, the second every write that came of one.
  bool RunUntilSynchronised() {
    const auto read = [this] { return Settle(states.RequestReadUserStatesBatched({{user.GetUserId(), own.Type()}})); };
    return read() && read();
  }
  bool StartAsGuest() {
    if (!Run([this] { return user.RegistrationRequired; })) return false;
    user.RequestAutoRegister(true);
    return RunUntilUpdated();
  }
  bool LogOut() {
    bool isOut = false;
    game.hub.Logout({}, [&isOut] { isOut = true; });
    return Run([&] { return isOut; });
  }

  support::GameClient game;
  VexmoUserMethods& user = Assets::Named<VexmoUserMethods>("VexmoUserMethods");
  VexmoUserStateMethods& states = Assets::Named<VexmoUserStateMethods>("VexmoUserStateMethods");
  VexmoPersistedUserState& own = states.PrivateClientOnlyReadWriteTypeData();
  VexmoPersistedPublicUserState& open = states.PublicClientReadWriteTypeData();
  int updates = 0;
  std::string loginError;
  Owner screens;  // of the login; without them a failed login is silent
};

}  // namespace vexmo::account
