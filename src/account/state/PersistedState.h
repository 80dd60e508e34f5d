#pragma once

#include "account/state/Documents.h"
#include "backend/userstate/UserStatePersistedData.h"

namespace vexmo::account {

void PushPendingStates();  // by the hub's module

// Holds one of the player's documents. Whoever changes it takes it from here, changes it and saves it in one go: every
// merge with the server's copy puts another one in its place.
template <class T>
class PersistedState : public backend::UserStatePersistedData<T> {
 public:
  // A new one until the first save or merge.
  T& Document() { return *Current(); }
  std::shared_ptr<T> Share() { return Current(); }
  int Version() { return Document().version; }
  bool HasPendingServerUpdate() { return Document().hasPendingServerUpdate; }
  void SetHasPendingServerUpdate(bool isPending) { Document().hasPendingServerUpdate = isPending; }
  bool IsMergedAndValidated() const { return _isMergedAndValidated; }  // with the server's, since the login

  // On this device, and with `updateServer` on the server too. What the player was given counts once for each source,
  // whichever devices have saved it; without one it is what was done here.
  void Save(bool updateServer, const std::string& source = {});
  // Takes in what this device kept of the player when somebody else took over.
  void Restore(const std::string& kept);

  void ClearMemory() override {
    backend::UserStatePersistedData<T>::ClearMemory();
    _unsaved = nullptr;
    _isMergedAndValidated = false;
  }

 protected:
  using backend::UserStatePersistedData<T>::UpdateFromServerData;

  virtual T Merge(const T& local, const T& server);
  virtual void OnFirstUse() {}  // the server knows nothing of this player
  virtual void OnSave([[maybe_unused]] T& document, [[maybe_unused]] bool updateServer) {}

  backend::ServerAction UpdateFromServerData(const T* serverData) final;

 private:
  const std::shared_ptr<T>& Current() {
    if (this->Data()) return this->Data();
    if (!_unsaved) _unsaved = std::make_shared<T>();
    return _unsaved;
  }

  std::shared_ptr<T> _unsaved;
  bool _isMergedAndValidated = false;
};

class VexmoPersistedUserState : public PersistedState<VexmoUserState> {
 public:
  account::UserDataState& UserDataState() { return Document().userData; }
  GameSettingsState& Settings() { return Document().gameSettings; }
  ClassicState& ClassicDefault() { return Document().classicMode; }
  ClassicSpecialState& ClassicSpecial() { return Document().classicSpecialMode; }
  PartyProgressionDataMain& GetPartyMainProgression() { return Document().partyMainProgression; }
  std::vector<PartyProgressionDataMain>& GetPartyCategoryProgressions() { return Document().partyCategoryProgressions; }
  std::vector<int>& PartyRewardLevelsToClaim() { return Document().partyRewardLevelsToClaim; }
  account::PartyRoomsClaimed& PartyRoomsClaimed() { return Document().PartyRoomsClaimed; }
  account::SingleModeProgress& SingleModeProgress() { return Document().singleModeProgress; }
  account::BlasterModeProgress& BlasterModeProgress() { return Document().blasterModeProgress; }
  std::map<std::string, DailyQuestionProgress>& DailyQuestionProgresses() { return Document().dailyQuestionProgresses; }
  account::DailyQuizProgress& DailyQuizProgress() { return Document().dailyQuizProgress; }
  EventPopupRemoteData& EventPopupData() { return Document().eventPopupData; }
  account::ChurnedFriendsPopupData& ChurnedFriendsPopupData() { return Document().ChurnedFriendsPopupData; }
  account::AdsUserState& AdsUserState() { return Document().adsUserState; }
  std::vector<UnlockableQuizProgress>& UnlockableQuizProgresses() { return Document().unlockableQuizProgresses; }

 protected:
  VexmoUserState Merge(const VexmoUserState& local, const VexmoUserState& server) override;
  void OnFirstUse() override;
};

class VexmoPersistedPublicUserState : public PersistedState<VexmoPublicUserState> {
 public:
  VexmoPublicUserState& PublicUserState() { return Document(); }
  PartyProgressionDataMain& GetPartyMainProgression() { return Document().partyMainProgression; }
  std::vector<PartyProgressionData>& GetPartyCategoryProgressions() { return Document().partyCategoryProgressions; }
  services::CosmeticsPublicData& CosmeticsPublicData() { return Document().CosmeticsPublicData; }
  bool& ChatEnabled() { return Document().chatEnabled; }
  account::Progress& Progress() { return *Document().Progress; }
  int CurrentWinStreak() { return Progress().stars; }
  void GrantStar() { GrantStars(1); }
  void GrantStars(int stars) { Progress().stars += stars; }  // unsaved

 protected:
  VexmoPublicUserState Merge(const VexmoPublicUserState& local, const VexmoPublicUserState& server) override;
  void OnFirstUse() override;
  void OnSave(VexmoPublicUserState& document, bool updateServer) override;
};

class VexmoPersistedPublicUserState2 : public PersistedState<VexmoPublicUserState2> {
 public:
  account::Progress& Progress() { return *Document().Progress; }
  void BackupProgress(const SharedProgress& progress);  // the very record, from now on
};

class VexmoPersistedStatsUserState : public PersistedState<VexmoStatsUserState> {
 public:
  std::map<std::string, ClientStats>& Stats() { return Document().Stats; }
  void BackupProgress(std::map<std::string, ClientStats> stats);
};

}  // namespace vexmo::account

extern template class vexmo::backend::PersistedData<vexmo::account::VexmoUserState>;
extern template class vexmo::backend::PersistedData<vexmo::account::VexmoPublicUserState>;
extern template class vexmo::backend::PersistedData<vexmo::account::VexmoPublicUserState2>;
extern template class vexmo::backend::PersistedData<vexmo::account::VexmoStatsUserState>;
extern template class vexmo::account::PersistedState<vexmo::account::VexmoUserState>;
extern template class vexmo::account::PersistedState<vexmo::account::VexmoPublicUserState>;
extern template class vexmo::account::PersistedState<vexmo::account::VexmoPublicUserState2>;
extern template class vexmo::account::PersistedState<vexmo::account::VexmoStatsUserState>;
