/*
 * Picks the season from the month alone, then switches its entry on and the others off.
 */
#include "quizzes/daily_question/SeasonalContentDisplay.h"

namespace vexmo::quizzes {

void SeasonalContentDisplay::Init(DateTime date) {
  for (size_t season = 0; season < _seasons.size(); ++season)
    _seasons[season]->SetActive(Season(season) == GetSeason(date.Month()));
}

const Register<SeasonalContentDisplay> registered;

}  // namespace vexmo::quizzes
