/*
 * Reads and writes the stored progress so that what belongs to another instance or an earlier day
 * counts as nothing. Old values aren't cleared when a day ends; the getters ignore them, and the
 * next try or win overwrites them.
 */
#include "quizzes/daily_quiz/DailyQuizProgress.h"

#include "quizzes/daily_quiz/DailyQuizTimeHelper.h"

namespace vexmo::quizzes {

namespace {

std::optional<DateTime> DateIn(const DailyQuizProgress& progress, const std::string& instanceId, int64_t packed) {
  // Keeps the low 62 bits, the ticks, and drops the two bits above them.
  constexpr int64_t tickBits = (int64_t(1) << 62) - 1;
  return progress.ongoingInstance == instanceId ? std::optional(DateTime(packed & tickBits)) : std::nullopt;
}

}  // namespace

std::optional<DateTime> GetLastFirstTry(const DailyQuizProgress& progress, const std::string& instanceId) {
  return DateIn(progress, instanceId, progress.lastFirstTry);
}

std::optional<DateTime> GetLastWinDate(const DailyQuizProgress& progress, const std::string& instanceId) {
  return DateIn(progress, instanceId, progress.lastWin);
}

int GetNumCompletedTiers(const DailyQuizProgress& progress, const std::string& instanceId) {
  return DailyQuizTimeHelper::TierActive(GetLastWinDate(progress, instanceId)) ? progress.tier : 0;
}

int GetHighestTriedTierToday(const DailyQuizProgress& progress, const std::string& instanceId) {
  return DailyQuizTimeHelper::UnderOneDaySinceFirstTry(GetLastFirstTry(progress, instanceId))
             ? progress.highestTierReached
             : 0;
}

void RegisterFirstTryOfTier(DailyQuizProgress& progress, const std::string& instanceId) {
  // Worked out before lastFirstTry and ongoingInstance change, since both decide whether the old
  // number still counts. If it doesn't, this try makes it 1.
  progress.highestTierReached = GetHighestTriedTierToday(progress, instanceId) + 1;
  progress.lastFirstTry = DailyQuizTimeHelper::GetServerTime().Packed();
  if (progress.ongoingInstance == instanceId) return;
  progress.tier = 0;
  progress.lastWin = 0;
  progress.ongoingInstance = instanceId;
}

void RegisterWin(DailyQuizProgress& progress, const std::string& instanceId) {
  // Counted before lastWin is renewed; otherwise a stale tier 3 would become 4 instead of 1.
  progress.tier = GetNumCompletedTiers(progress, instanceId) + 1;
  progress.ongoingInstance = instanceId;
  progress.lastWin = DailyQuizTimeHelper::GetServerTime().Packed();
}

}  // namespace vexmo::quizzes
