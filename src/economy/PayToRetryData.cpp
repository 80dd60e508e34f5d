/*
 * Decides whether a game sells another try for coins, and picks its price from a list.
 */
#include "economy/PayToRetryData.h"

#include <algorithm>

#include "duel/GameBehaviourType.h"
#include "platform/ScreenReader.h"

namespace vexmo::economy {

bool PayToRetryData::GetEnabledByGameBehaviourType(duel::GameBehaviourType type) const {
  return type == duel::GameBehaviourType::ClassicSpecial && EnabledGameModes.SpecialQuizzes && !Price.empty() &&
         !platform::ScreenReader::Get().IsEnabled();
}

int PayToRetryData::GetPriceOfAttempt(int attempt) const {
  // Attempts count from 0: with prices 10, 20 and 50, attempt 1 costs 20 and attempt 7 costs 50.
  // The test for empty comes first because size() - 1 would wrap around.
  return Price.empty() ? 0 : Price[std::min(size_t(attempt), Price.size() - 1)];
}

}  // namespace vexmo::economy
