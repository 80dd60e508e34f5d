/*
 * Fills the header of the leaderboard with the current day out of the event's length, and starts a
 * countdown to the event's end. Both rest on the event's adjusted start and end times.
 */
#include "quizzes/daily_quiz/panels/DaiyQuizLeaderboardHeader.h"

#include <cmath>

#include "engine/core/Strings.h"
#include "services/texts/Localisation.h"
#include "services/time/CommonHelper.h"

namespace vexmo::quizzes {

using services::Localisation;

void DaiyQuizLeaderboardHeader::UpdateUI(const events::EventData& event) {
  const DateTime start = event.GetAdjustedStartDateTime(), end = event.GetAdjustedEndDateTime();
  const int days = (end - start).Days();
  // Rounding up makes a day count as soon as it has begun: 1.2 days after the start gives day 2.
  // The min below keeps a finished event at its last day.
  const int day = int(std::ceil((services::CommonHelper::GetCurrentServerTime() - start).TotalDays()));
  _dayText->Content = FillIn(Localisation::Text("daily_quiz_leaderboard_day_count"),
                             {std::to_string(std::min(day, days)), std::to_string(days)});
  _countdown->Init(end, Localisation::Text("GENERAL_ENDS_IN"));
  _countdown->StartCountdown();
}

const Register<DaiyQuizLeaderboardHeader> registered;

}  // namespace vexmo::quizzes
