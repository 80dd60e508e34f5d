#pragma once

#include "party/leaderboard/LeaderboardAnimationModel.h"
#include "quizzes/daily_quiz/DailyQuizConfig.h"
#include "solo/QuestionRunData.h"
#include "tracking/EventPurchaseType.h"

namespace vexmo::quizzes {

// One visit to the daily quiz, shared by its panels.
class DailyQuizGameData : public solo::QuestionRunData {
 public:
  std::string InstanceId;
  int CurrentTierNumber = 0;
  DailyQuizTierConfig TierConfig;  // a regular tier's until the questions are fetched
  tracking::EventPurchaseType PurchaseType{};
  party::LeaderboardAnimationModel LeaderboardAnimationModel;

  bool PaidEntry() const {
    return PurchaseType == tracking::EventPurchaseType::Coins || PurchaseType == tracking::EventPurchaseType::RV;
  }
  void ReadCurrentTier();  // from the service: tiers begin again at midnight
  void GetQuestionsForChosenCategories();
};

}  // namespace vexmo::quizzes
