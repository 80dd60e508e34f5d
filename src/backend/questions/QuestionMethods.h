#pragma once

#include <map>

#include "backend/VantorMethods.h"
#include "connector/records/Questions.h"

namespace vexmo::backend {

// Fetches questions, and remembers for each category which ones came lately, so that they don't come again. What the
// player answers is gathered until it is reported. Nothing of this outlives the run.
//
// Wrong counts and ranges throw a std::logic_error, and nothing is sent.
class QuestionMethods : public VantorMethods {
 public:
  using Answer = connector::QuestionsWithDifficultyResponse;
  using Texts = std::vector<std::string>;
  using Numbers = std::vector<int>;

  // Of a category or with a tag.
  Promise<Answer> GetQuestionsWithDifficulty(const std::string& locale, int categoryId, const std::string& questionType,
                                             int noQuestionsToFetch, int fromDifficulty, int toDifficulty);
  Promise<Answer> GetQuestionsWithDifficulty(const std::string& locale, const std::string& tag,
                                             const std::string& questionType, int noQuestionsToFetch,
                                             int fromDifficulty, int toDifficulty);
  // Of several, each with its own count and, unless it is the same for all, its own range.
  Promise<Answer> GetQuestionsWithDifficulty(const std::string& locale, const Numbers& categoryIds,
                                             const std::string& questionType, const Numbers& noQuestionsToFetch,
                                             int fromDifficulty, int toDifficulty);
  Promise<Answer> GetQuestionsWithDifficulty(const std::string& locale, const Numbers& categoryIds,
                                             const std::string& questionType, const Numbers& noQuestionsToFetch,
                                             const Numbers& fromDifficulty, const Numbers& toDifficulty);
  Promise<Answer> GetQuestionsWithDifficulty(const std::string& locale, const Texts& tags,
                                             const std::string& questionType, const Numbers& noQuestionsToFetch,
                                             const Numbers& fromDifficulty, const Numbers& toDifficulty);
  // As they are: what comes isn't remembered.
  Promise<connector::QuestionsWithDifficultyBatchedResponse> GetQuestionsWithDifficultyBatched(
      std::vector<connector::QuestionsWithDifficultyBatch> requests);

  void SetBlacklistSize(int maxBlacklistSize) { _maxBlacklistSize = maxBlacklistSize; }
  void ClearBlacklist() { _questionBlacklistDictionary.clear(); }
  Numbers& GetBlacklistForCategoryId(int categoryId) { return _questionBlacklistDictionary[categoryId]; }
  void HandleQuestions(const std::vector<connector::QuestionResponse>& categories);

  // 0 is the right answer, 1 to 3 are the wrong ones, all else is none.
  void AnswerQuestion(const connector::QuestionWithDifficulty& question, int answerIndex);
  Promise<connector::Response> ReportUserAnswersToQuestions();  // what fails goes with the next report
  void ReportInTurn();                                          // one report at a time: new questions wait behind them
  Promise<connector::Response> ReportUserAnswersToQuestions(std::vector<connector::QuestionStatistic> statistics);

 private:
  void OnLogout(bool clearPersistence) override;
  void TakeBack(int report);
  Promise<Answer> Fetch(std::vector<connector::QuestionsWithDifficulty> questionSpecs);

  std::map<int, Numbers> _questionBlacklistDictionary;  // revisions, the oldest first
  int _maxBlacklistSize = 30;
  std::vector<connector::QuestionStatistic> _questionAnswers;
  std::map<int, std::vector<connector::QuestionStatistic>> _reportsUnderWay;
  int _lastReport = 0;
};

}  // namespace vexmo::backend
