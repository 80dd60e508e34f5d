#include "quizzes/daily_question/SeasonalContentDisplay.h"

namespace vexmo::quizzes {

const RegisterComponent<SeasonalContentDisplay> seasonalContentDisplay("SeasonalContentDisplay");

void SeasonalContentDisplay::Init(DateTime date) {
  for (size_t season = 0; season < _seasons.size(); ++season)
    _seasons[season]->SetActive(Season(season) == GetSeason(date.Month()));
}

}  // namespace vexmo::quizzes
