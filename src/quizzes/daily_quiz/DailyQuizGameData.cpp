/*
 * Fills a visit's data with the current tier, and then with the questions for the chosen
 * categories.
 */
#include "quizzes/daily_quiz/DailyQuizGameData.h"

#include "backend/HubModules.h"
#include "questions/fetching/GetQuestionsHelper.h"
#include "quizzes/daily_quiz/DailyQuizService.h"
#include "solo/Lists.h"

namespace vexmo::quizzes {

void DailyQuizGameData::ReadCurrentTier() {
  const DailyQuizService& service = DailyQuizService::Instance();
  CurrentTierNumber = service.GetCurrentTierNumber(InstanceId);
  TierConfig = service.GetCurrentTierConfig(InstanceId).value_or(DailyQuizTierConfig());
}

void DailyQuizGameData::GetQuestionsForChosenCategories() {
  const auto config = backend::ClientProperty<DailyQuizConfig>(DailyQuizConfig::key);
  std::vector<DailyQuizTierConfig> tiers = config.tiers;
  tiers.insert(tiers.end(), config.bonusTiers.begin(), config.bonusTiers.end());
  // CurrentTierNumber must have been read before. With 3 regular and 2 bonus tiers, number 3 takes
  // the first bonus tier.
  if (!tiers.empty()) TierConfig = solo::AtOrLast(tiers, CurrentTierNumber);

  // Unset means still fetching. A failed fetch sets an empty list, so the two can be told apart.
  Questions.reset();
  questions::GetQuestionsHelper::GetQuestions(TierConfig, CategoryIds())
      .Then(this, [this](const questions::QuestionList& fetched) { Questions = fetched; })
      .Catch(this, [this](const std::exception&) { Questions.emplace(); });
}

}  // namespace vexmo::quizzes
