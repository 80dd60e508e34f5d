#pragma once

#include "account/state/ModeProgress.h"
#include "engine/core/DateTime.h"

// What the stored progress means. Tiers count for one instance of the event and one day of the server's.
namespace vexmo::quizzes {

using account::DailyQuizProgress;

std::optional<DateTime> GetLastFirstTry(const DailyQuizProgress& progress, const std::string& instanceId);
std::optional<DateTime> GetLastWinDate(const DailyQuizProgress& progress, const std::string& instanceId);
int GetNumCompletedTiers(const DailyQuizProgress& progress, const std::string& instanceId);
int GetHighestTriedTierToday(const DailyQuizProgress& progress, const std::string& instanceId);  // from 1
void RegisterFirstTryOfTier(DailyQuizProgress& progress, const std::string& instanceId);
void RegisterWin(DailyQuizProgress& progress, const std::string& instanceId);

}  // namespace vexmo::quizzes
