#pragma once

#include "account/state/PersistedState.h"
#include "backend/userstate/UserStateMethods.h"
#include "engine/core/GrowingPause.h"

namespace vexmo::account {

// Keeps the player's documents the same on this device, on the server and on the player's other devices: all of them at
// the login and whenever they may have changed elsewhere, those that were saved for the server after each such save.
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

  // Chosen before there is an account. A new player's public document takes it.
  static std::optional<services::CosmeticsAvatarPublicData>& TemporaryCreateUserCosmeticsData();

  void UpdateServerIfLocalChanged();
  // Takes in what the player did on other devices.
  void ReadUserstate(Action<> onRead);
  void ReadAtLogin();
  void TryRefreshData() override;

  Promise<Responses> RequestWritePlayerUserStatesBatched(const Documents& documents) override;
  void OnLogin(const backend::LoginResult& result) override;
  Promise<> OnWillLogout() override;
  void OnLogout(bool clearPersistence) override;

 private:
  template <class Holder>
  Holder& Of() const {
    return *GetPersistedData<Holder>();
  }
  template <class Visit>
  void ForEachPushed(Visit visit) const;
  template <class Visit>
  void ForEachDocument(Visit visit) const;
  bool AreMerged() const;
  static void LogFailure(const std::exception& error);

  void KeepUnsent();
  void ForgetOtherPlayer(int64_t userId);
  void RestoreUnsent(int64_t userId);
  void Synchronise(const std::vector<backend::UserStateRequestData>& documents, Action<> onRead = {});
  int SumOfVersions() const;
  void Announce();
  Routine AwaitMerges();
  void RestoreProgress();

  GrowingPause _loginPause;
};

}  // namespace vexmo::account
