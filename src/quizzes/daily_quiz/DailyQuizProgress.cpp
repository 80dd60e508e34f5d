#include "quizzes/daily_quiz/DailyQuizProgress.h"

#include "services/time/CommonHelper.h"

namespace vexmo::quizzes {

namespace {

DateTime Now() { return services::CommonHelper::GetCurrentServerTime().WithKind(DateTimeKind::Utc); }

// A later day counts too: the clock may have been put back.
bool IsToday(int64_t packed) {
  constexpr int64_t tickBits = (int64_t(1) << 62) - 1;
  return DateTime(packed & tickBits).Date() >= Now().Date();
}

}  // namespace

int GetNumCompletedTiers(const DailyQuizProgress& progress, const std::string& instanceId) {
  return progress.ongoingInstance == instanceId && IsToday(progress.lastWin) ? progress.tier : 0;
}

int GetHighestTriedTierToday(const DailyQuizProgress& progress, const std::string& instanceId) {
  return progress.ongoingInstance == instanceId && IsToday(progress.lastFirstTry) ? progress.highestTierReached : 0;
}

void RegisterFirstTryOfTier(DailyQuizProgress& progress, const std::string& instanceId) {
  progress.highestTierReached = GetHighestTriedTierToday(progress, instanceId) + 1;
  progress.lastFirstTry = Now().Packed();
  if (progress.ongoingInstance == instanceId) return;
  progress.tier = 0;
  progress.lastWin = 0;
  progress.ongoingInstance = instanceId;
}

void RegisterWin(DailyQuizProgress& progress, const std::string& instanceId) {
  progress.tier = GetNumCompletedTiers(progress, instanceId) + 1;
  progress.ongoingInstance = instanceId;
  progress.lastWin = Now().Packed();
}

}  // namespace vexmo::quizzes
