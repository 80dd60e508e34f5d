#pragma once

#include <optional>

#include "account/VexmoUserMethods.h"
#include "account/state/PersistedState.h"
#include "duel/lists/RoomService.h"
#include "duel/session/MultiplayerFramework.h"

namespace vexmo::duel {

// Sets the duel's modules up, and refreshes the rooms after a login and when the game comes back to the front.
class MultiplayerFrameworkProvider : public services::AbstractService {
 public:
  static MultiplayerFrameworkProvider& Instance();

  MultiplayerFramework* GetService() { return _framework ? &*_framework : nullptr; }  // none before the first login

  static constexpr auto Fields() {
    using P = MultiplayerFrameworkProvider;
    return FieldTable(Field("roomService", &P::_roomService), Field("refreshService", &P::_refreshService),
                      Field("userMethods", &P::_userMethods), Field("userState", &P::_userState));
  }

 protected:
  Routine Initialize() override;
  void Dispose() override;

 private:
  void OnLoginCompleted(const backend::LoginResult&);
  void OnLoginCompletedWithLocalData(const backend::LoginResult&);
  void OnResume();
  void StopListeningForLogin();

  Ref<RoomService> _roomService;
  Ref<multiplayer::RefreshService> _refreshService;
  Ref<account::VexmoUserMethods> _userMethods;
  Ref<account::VexmoPersistedUserState> _userState;
  std::optional<MultiplayerFramework> _framework;
};

}  // namespace vexmo::duel
