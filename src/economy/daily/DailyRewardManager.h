#pragma once

#include "account/state/PersistedState.h"
#include "backend/settings/CommonMethods.h"
#include "economy/daily/DailyRewardsConfig.h"
#include "engine/objects/ComponentClass.h"

namespace vexmo::economy {

enum class DailyRewardStatus { NotInitiated, ReadyToClaim, AlreadyClaimed, NotOnboardedToParty };
enum class DailyRewardClaimDay { Today, Yesterday };

// One reward for each of the player's own days, that grows with the days in a row.
class DailyRewardManager : public Component {
 public:
  static DailyRewardManager* Instance();  // none outside the game scene

  Event<> OnUpdated;

  bool IsEnabled() const { return _config.Enabled; }
  bool CanClaim() const { return GetDailyRewardStatus() == DailyRewardStatus::ReadyToClaim; }
  bool CanClaimAtHome() const { return IsEnabled() && _config.View == "Home" && CanClaim(); }
  bool CanClaimInArena() const {
    return IsEnabled() && (_config.View.empty() || _config.View == "Arena") && CanClaim();
  }
  DailyRewardStatus GetDailyRewardStatus() const;
  bool HasUserClaimedDay(DailyRewardClaimDay day) const;
  std::optional<DateTime> GetLastClaimedDate() const;

  const economy::DailyRewardsConfig& DailyRewardsConfig() const { return _config; }
  const std::vector<DailyRewardData>& DailyRewardsArray() const { return _days; }  // the last valid ones
  int NextRewardDay() const;                       // the streak's length: a missed day starts it again
  const DailyRewardData* GetTodaysReward() const;  // also once it is collected

  void GiveDailyReward();  // once a day
  void TryInit();

  void Awake() override;
  void Start() override;

  static constexpr auto Fields() {
    return FieldTable(Field("commonMethods", &DailyRewardManager::_commonMethods),
                      Field("userState", &DailyRewardManager::_userState));
  }

 private:
  int LastClaimedDay() const;
  void SetClaimedToday();
  void ScheduleMidnight();
  void OnAppPause(bool isPaused);

  Ref<backend::CommonMethods> _commonMethods;
  Ref<account::VexmoPersistedUserState> _userState;
  economy::DailyRewardsConfig _config;
  std::vector<DailyRewardData> _days;
  std::optional<DateTime> _pauseTime;
  DelayedCall _midnight;
};

}  // namespace vexmo::economy
