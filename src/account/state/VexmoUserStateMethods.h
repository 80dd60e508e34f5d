#pragma once

#include "account/state/PersistedState.h"
#include "backend/userstate/UserStateMethods.h"
#include "engine/core/GrowingPause.h"

namespace vexmo::account {

// Keeps the player's documents the same on this device and on the server: all of them at the login, those that were
// saved for the server after each such save.
class VexmoUserStateMethods : public backend::UserStateMethods {
 public:
  // The documents are ready after a login, or have reached the server.
  Event<> UserStateUpdate;
  // The server couldn't read them at the login. It is asked again after a while, or at once with ReadAtLogin.
  Event<> LoginReadFailed;

  VexmoPersistedUserState& PrivateClientOnlyReadWriteTypeData() const { return Of<VexmoPersistedUserState>(); }
  VexmoPersistedPublicUserState& PublicClientReadWriteTypeData() const { return Of<VexmoPersistedPublicUserState>(); }
  VexmoPersistedPublicUserState2& PublicClientReadWriteTypeData2() const {
    return Of<VexmoPersistedPublicUserState2>();
  }

  // Chosen before there is an account; the next save of the public document takes it.
  static std::optional<services::CosmeticsAvatarPublicData>& TemporaryCreateUserCosmeticsData();

  void UpdateServerIfLocalChanged();
  // Takes in what the player did on other devices. The callback comes then, and after each later update of the server.
  void ReadUserstate(Action<> onRead);
  void ReadAtLogin();

  void OnLogin(const backend::LoginResult& result) override;
  void OnLogout(bool clearPersistence) override;

 private:
  template <class Holder>
  Holder& Of() const {
    return *GetPersistedData<Holder>();
  }
  template <class Visit>
  void ForEachPushed(Visit visit) const;
  bool AreMerged() const;
  static void LogFailure(const std::exception& error);

  void ForgetOtherPlayer(int64_t userId);
  Promise<Documents> ReadAndMerge(const std::vector<backend::UserStateRequestData>& documents);
  void ServerUpdateComplete();
  Routine AwaitMerges();
  void RestoreProgress();

  Action<> _readUserStateFinished;
  GrowingPause _loginPause;
};

}  // namespace vexmo::account
