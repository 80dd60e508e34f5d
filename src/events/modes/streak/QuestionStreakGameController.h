#pragma once

#include "events/modes/QuestionGameController.h"

namespace vexmo::events {

// Questions of one category, from easy to hard, until the first wrong answer.
class QuestionStreakGameController : public QuestionGameController {
 public:
  // The run, spread evenly over the difficulties, and behind it the shuffled rest for continues.
  static questions::QuestionList GetSortedQuestionsWithSwapBuffer(questions::QuestionList all, int questionCount);

  void Initialize(const std::shared_ptr<EventData>& event, const LevelConfig& level, EventMainView& mainView) override;

 private:
  static void LogDiscrepancy(const Response& response, int requested);

  Routine FetchQuestions() override;
  int LeaderboardScore(int score) override;
};

}  // namespace vexmo::events
