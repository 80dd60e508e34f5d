#include "connector/records/Questions.h"
#include "questions/fetching/GetQuestionsHelper.h"
#include "tests/server/Players.h"

namespace vexmo::server {
namespace {

using namespace connector;

TEST_F(Players, ALevelThatIsTriedAgainAsksNewQuestionsAsEasyAsBefore) {
  constexpr int shown = 3, tries = 8;
  std::set<int64_t> asked;
  for (int attempt = 0; attempt < tries; ++attempt) {
    QuestionsWithDifficultyRequest request;
    request.questionSpecs.push_back({.CategoryId = 1, .QuestionCount = 5 * shown, .QuestionLevel = {80, 100}});
    const auto answer = _ben.Ask(request);
    auto questions = vexmo::questions::GetQuestionsHelper::SortResponseQuestions(shown, answer);
    questions.resize(shown);

    QuestionsStatisticsRequest report;
    double share = 0;
    for (const auto& question : questions) {
      EXPECT_TRUE(asked.insert(question.id).second) << question.question << " comes again";
      report.questionData.push_back({.RevisionId = question.id});
      for (const auto& each : *answer.Categories->at(0).Questions)
        if (each.id == question.id) share += each.Stats->PercentCorrect / double(shown);
    }
    EXPECT_GE(share, 70) << "at try " << attempt + 1;
    _ben.Ask(report);
  }
}

}  // namespace
}  // namespace vexmo::server
