/*
 * Writes a player's numbers into texts and rings, and hides the loader once they have come.
 */
#include "social/widgets/ProfileClassicStatsController.h"

#include "engine/core/Numbers.h"
#include "social/profile/ProfileViewModel.h"

namespace vexmo::social {

namespace {

// With two decimals at most: 12, 10.5, 9.67.
std::string Brief(double number) {
  // Rounding to whole hundredths first decides the decimals: 9.666 becomes 967 and shows two, 10.5
  // becomes 1050 and shows one, 12 becomes 1200 and shows none.
  const int64_t hundredths = ToInt64(RoundHalfToEven(number * 100));
  return Culture::Fixed(double(hundredths) / 100, hundredths % 100 == 0 ? 0 : hundredths % 10 == 0 ? 1 : 2);
}

}  // namespace

void ProfileClassicStatsController::OnEnable() {
  if (_loader) _loader->SetActive(!_initialized);
}

void ProfileClassicStatsController::Init(const ProfileViewModel& model) {
  if (_loader) _loader->SetActive(false);
  const auto& statistics = model.UserStatistics;
  _gamesWonText->Content = Culture::Grouped(statistics.numberOfGamesWon);
  _gamesPlayedText->Content = Culture::Grouped(statistics.numberOfGamesPlayed);
  _perfectGamesText->Content = Culture::Grouped(statistics.numberOfPerfectGames);
  _averageScoreText->Content = Brief(statistics.GetAverageScore());
  SetRating(statistics.rating);
  // The exchange yields false on the first call, so the rings animate then and are set at once
  // later.
  _charts->Show(OutcomeCharts::PercentagesOf(statistics), !std::exchange(_initialized, true));
}

const Register<ProfileClassicStatsController> registered;

}  // namespace vexmo::social
