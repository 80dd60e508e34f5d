#pragma once

#include "connector/records/Questions.h"
#include "engine/core/Promise.h"
#include "questions/fetching/IQuestionGroup.h"
#include "questions/models/QuestionDataModel.h"

namespace vexmo::questions {

// Fetches the questions of a level, more than it needs, and draws categories to choose from.
class GetQuestionsHelper {
 public:
  using Response = connector::QuestionsWithDifficultyResponse;

  // A handicap below 1 makes the questions easier. Every failure rejects the promise.
  static Promise<QuestionList> GetQuestions(const IQuestionGroup& group, const std::vector<int>& categoryIds,
                                            float handicap = 1, int minimumSpan = 0);
  static Promise<Response> GetQuestionsWithDifficulty(const IQuestionGroup& group, std::vector<int> categoryIds,
                                                      float handicap = 1, int minimumSpan = 0);
  // In the server's terms: the share of players who answer correctly.
  static connector::DifficultyLevel GetDifficultyWindow(const IQuestionGroup& group, float handicap, int minimumSpan);

  // For each category those to play, spread evenly from easy to hard, and behind them a shuffled reserve.
  static QuestionList SortResponseQuestions(int questionCount, const Response& response);
  static QuestionList MapToVXType(const std::vector<connector::QuestionWithDifficulty>& questions,
                                  const std::string& categoryId);

  // Whoever lets somebody answer says so: the supply deals what has been answered last.
  static void ReportAnswer(const QuestionDataModel& question, int answerIndex);

  // What is excluded stays out until the pool runs low. Throws std::out_of_range for more ids than there are.
  static std::vector<std::string> GetRandomCategoryIds(int amount, const std::vector<std::string>& excluded = {});
  static std::vector<std::string> GetShuffledCategories();  // all of them
};

}  // namespace vexmo::questions
