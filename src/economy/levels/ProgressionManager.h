#pragma once

#include <climits>

#include "account/state/PersistedState.h"
#include "backend/settings/CommonMethods.h"
#include "economy/levels/ProgressionConfig.h"
#include "engine/canvas/Sprite.h"
#include "services/container/AbstractService.h"

namespace vexmo::economy {

struct ClaimRewardPopupData;

// The player's level: stars lead to the next one, which is claimed, pays rewards and unlocks features.
// What it hands out by pointer holds until the next settings.
class ProgressionManager : public services::AbstractService {
 public:
  static constexpr int NoNextLevel = INT_MAX;

  static ProgressionManager& Instance();  // without a configuration until the login

  Event<> OnProgressChanged;

  bool IsEnabled() const { return _config.enabled; }
  int Level() const { return Progress().level; }
  int CurrentWinStreak() const { return Progress().stars; }
  int GetStarsAvailable() const { return Progress().StarsSinceLevelUp(); }
  const LevelConfig* GetNextLevelConfig() const { return GetLevelAfter(Level()); }
  int GetStarsRequiredForNextLevel() const;
  bool CanLevelUp() const;
  bool IsFirstTimeConversion() const;

  std::vector<UnlockableFeature> GetAllUnlockableFeatures() const;                    // of the player's locale
  const UnlockableFeature* GetUnlockableFeature(std::string_view featureName) const;  // of any locale
  bool IsFeatureUnlocked(const std::string& featureName);          // once it is, that is saved for good
  bool IsKnownToBeUnlocked(const std::string& featureName) const;  // it was asked for since
  bool IsFeatureUnlocked(const std::string& featureName, const account::VexmoPublicUserState& userState) const;
  bool HasCheckedFramesUnlocked() const { return Progress().hasCheckedFramesUnlocked; }
  void SetHasCheckedFramesUnlocked();

  void GrantStar(const std::string& source) { GrantStars(1, source); }
  void GrantStars(int newStars, const std::string& source = {});
  void ConvertStarCurrency();  // moves the wallet's stars into the progress
  void RedeemLevel();          // nothing unless one is due
  void TryAddQuizData();

  void DoClaimPopup();
  void DoSilentClaim();  // every level that is due, for the conversion rewards
  void TryShowUnlockedFeaturePopup(bool shouldCheckAllUnlocked);
  void Save(const std::string& source = {});

  static constexpr auto Fields() {
    using P = ProgressionManager;
    return FieldTable(Field("commonMethods", &P::_commonMethods), Field("userState", &P::_userState),
                      Field("publicState", &P::_publicState), Field("backup", &P::_backup),
                      Field("rewardPopupIcon", &P::_rewardPopupIcon));
  }

 protected:
  Routine Initialize() override;
  void Dispose() override;

 private:
  account::Progress& Progress() const { return _publicState->Progress(); }
  void ReadConfig();
  void OnSettingsUpdated(const backend::SettingsData&) { ReadConfig(); }
  const LevelConfig* GetLevelAfter(int level) const;
  void RedeemUpTo(int level);
  void CreditConvertedStars();
  Routine CountStarsFromCurrency(int count);
  std::shared_ptr<ClaimRewardPopupData> MakeClaim(int level, const std::vector<LevelReward>& rewards,
                                                  bool shouldCheckAllUnlocked);

  Ref<backend::CommonMethods> _commonMethods;
  Ref<account::VexmoPersistedUserState> _userState;
  Ref<account::VexmoPersistedPublicUserState> _publicState;
  Ref<account::VexmoPersistedPublicUserState2> _backup;
  std::string _rewardPopupIcon;

  ProgressionConfig _config;
  bool _isConverting = false;
  DelayedCall _savingUnlocks;
};

}  // namespace vexmo::economy
