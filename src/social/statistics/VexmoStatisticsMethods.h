#pragma once

#include "account/VexmoUserData.h"
#include "social/SocialModule.h"
#include "social/statistics/VexmoFriendsStatistics.h"
#include "social/statistics/VexmoUserStatisticsClassic.h"

namespace vexmo::social {

// The game's own statistics requests. Their answers are kept until the logout.
class VexmoStatisticsMethods : public SocialModule {
 public:
  static VexmoStatisticsMethods& Instance();

  account::VexmoPersistedUserData& UserData() const { return *_userData; }

  // A fresh record of the local player's also brings the account's rating up to date.
  Promise<VexmoUserStatisticsClassic> GetUserStatistics(int64_t userId, bool forceRefresh);
  Promise<VexmoFriendsStatistics> GetFriendsStatistics(bool forceRefresh);
  Promise<connector::Response> ReportQuestionRating(int64_t revisionId, const std::string& rating);  // "UP" or "DOWN"

  void Refresh(bool forceRefresh);
  void OnGainedFocus() { Refresh(false); }

  void OnLogin(const backend::LoginResult&) override { _isInitialized = true; }
  void OnLogout(bool clearPersistence) override;

  static constexpr auto Fields() { return FieldTable(Field("userData", &VexmoStatisticsMethods::_userData)); }

 private:
  Ref<account::VexmoPersistedUserData> _userData;
  std::map<int64_t, VexmoUserStatisticsClassic> _cachedUsersStatistics;
  std::optional<VexmoFriendsStatistics> _cachedFriendsStatistics;
  std::optional<double> _lastRefresh;
  bool _isInitialized = false;
};

}  // namespace vexmo::social
