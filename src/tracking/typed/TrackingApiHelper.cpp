/*
 * Turns the game's own names into the lower-case words of analytics: a fixed table is asked first,
 * and a name it lacks is split at its capitals.
 */
#include "tracking/typed/TrackingApiHelper.h"

#include <algorithm>

#include "engine/core/Random.h"

namespace vexmo::tracking {

namespace {
bool IsCapital(char letter) { return letter >= 'A' && letter <= 'Z'; }
}  // namespace

std::string TrackingApiHelper::ShortGuid() { return Random::ShortGuid(); }

std::string TrackingApiHelper::GetBiEconomyReason(std::string_view reason) {
  static constexpr std::pair<std::string_view, const char*> fixedReasons[] = {
      {"DailyQuizContinue", PaidContinue},
      {"SoloModeBoosterContinue", PaidContinue},
      {"SoloModeReroll", PaidReroll},
      {"SoloModeBoosterSwap", PaidSwap},
      {"EventQuestionStreakContinue", PaidContinue},
      {"ClassicReroll", PaidReroll},
      {"SpecialQuizTryAgain", PaidContinue},
  };
  for (const auto& [gameReason, analyticsReason] : fixedReasons)
    if (gameReason == reason) return analyticsReason;
  return ToBiCase(reason);
}

std::string TrackingApiHelper::ToBiCase(std::string_view text) {
  // An empty text must leave here too: further down, find_first_not_of would find nothing and
  // substr would throw.
  if (std::ranges::none_of(text, IsCapital)) return std::string(text);
  std::string result;
  char previous = 0;
  for (const char letter : text) {
    // Only the first capital of a run opens a word, so "XPBoost" becomes "xpboost".
    if (IsCapital(letter) && !IsCapital(previous)) result += '_';
    result += IsCapital(letter) ? char(letter - 'A' + 'a') : letter;
    previous = letter;
  }
  // Drops the underscore that a leading capital put in front, as in "_blaster_mode_entry".
  return result.substr(result.find_first_not_of('_'));
}

}  // namespace vexmo::tracking
