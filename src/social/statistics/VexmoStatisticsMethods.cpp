#include "social/statistics/VexmoStatisticsMethods.h"

#include "engine/core/Clock.h"
#include "social/statistics/StatisticsRequests.h"

namespace vexmo::social {

namespace {

constexpr double RefreshLimitSeconds = 30;
}  // namespace

VexmoStatisticsMethods& VexmoStatisticsMethods::Instance() {
  return Assets::Named<VexmoStatisticsMethods>("VexmoStatisticsMethods");
}

Promise<VexmoUserStatisticsClassic> VexmoStatisticsMethods::GetUserStatistics(int64_t userId, bool forceRefresh) {
  if (const auto cached = _cachedUsersStatistics.find(userId); !forceRefresh && cached != _cachedUsersStatistics.end())
    return Promise<VexmoUserStatisticsClassic>::Resolved(cached->second);
  return SendLocalised(RequestVexmoUserStatistics{{}, userId}).Then(Login(), [this, userId](const auto& statistics) {
    if (userId == _userData->GetUserId()) _userData->SetRating(statistics.rating);
    _cachedUsersStatistics[userId] = statistics;
  });
}

Promise<VexmoFriendsStatistics> VexmoStatisticsMethods::GetFriendsStatistics(bool forceRefresh) {
  if (!forceRefresh && _cachedFriendsStatistics)
    return Promise<VexmoFriendsStatistics>::Resolved(*_cachedFriendsStatistics);
  return SendLocalised(RequestVexmoFriendsStatistics()).Then(Login(), [this](const auto& statistics) {
    _cachedFriendsStatistics = statistics;
  });
}

Promise<connector::Response> VexmoStatisticsMethods::ReportQuestionRating(int64_t revisionId,
                                                                          const std::string& rating) {
  return Send(RequestReportQuestionRating{{}, {{revisionId, rating}}});
}

void VexmoStatisticsMethods::Refresh(bool forceRefresh) {
  if (!_isInitialized) return;
  if (!forceRefresh && _lastRefresh && Clock::SinceStart() - *_lastRefresh < RefreshLimitSeconds) return;
  _lastRefresh = Clock::SinceStart();
  GetUserStatistics(_userData->GetUserId(), false);
  GetFriendsStatistics(true);
}

void VexmoStatisticsMethods::OnLogout(bool clearPersistence) {
  SocialModule::OnLogout(clearPersistence);
  _cachedUsersStatistics.clear();
  _cachedFriendsStatistics.reset();
  _lastRefresh.reset();
  _isInitialized = false;
}

const Register<VexmoStatisticsMethods> registered;

}  // namespace vexmo::social
