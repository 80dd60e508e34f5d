#pragma once

#include "account/state/PersistedState.h"
#include "backend/VantorMethods.h"

namespace vexmo::party {

struct PartyXPChangeData {
  int oldLevel = 0;
  float oldLevelProgress = 0;
  int oldXp = 0;
  int newLevel = 0;
  float newLevelProgress = 0;
  int newXp = 0;
};

// The player's party level and medals. They stand in the public document, so what this hands out is good until the
// next save or the end of the frame.
class PartyProgressionManager : public backend::VantorMethods {
 public:
  static constexpr const char* KEY_MAIN_PROGRESS = account::PartyProgressionDataMain::MainKey;

  static PartyProgressionManager& Instance();

  account::PartyProgressionDataMain& GetMainProgressionData() const { return _userState->GetPartyMainProgression(); }
  std::vector<account::PartyProgressionData>& GetCategoryProgressions() const {
    return _userState->GetPartyCategoryProgressions();
  }
  account::PartyProgressionData* GetProgressionData(const std::string& key);  // none without a claim

  // A party was claimed. The positions 0 to 2 win a medal. Unsaved, so that it is written with the experience.
  void ProgressEvent(const std::string& key, const std::string& title, int position);
  PartyXPChangeData ProgressMainProgression(int xp, bool writeToServer, const std::string& source = {});
  static PartyXPChangeData ProgressMain(account::PartyProgressionDataMain& progression, int xp);

  // What it takes to complete the level.
  static int GetTotalRequiredXpForLevel(std::string_view key, int level);
  static int GetTotalRequiredMainXpForLevel(int level) { return GetTotalRequiredXpForLevel(KEY_MAIN_PROGRESS, level); }

  void LogProgression(const std::string& key) const;
  void Save(bool writeToServer, const std::string& source = {}) { _userState->Save(writeToServer, source); }

  void OnLogin(const backend::LoginResult& result) override;

  static constexpr auto Fields() { return FieldTable(Field("userState", &PartyProgressionManager::_userState)); }

 private:
  void CatchUp();

  Ref<account::VexmoPersistedPublicUserState> _userState;
};

}  // namespace vexmo::party
