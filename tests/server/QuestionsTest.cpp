/*
 * Checks which questions the server asks and how it reads its question files. Two tests go through
 * a player's requests: one tries a level again and again, reporting what was shown before it asks
 * anew; the other compares answers with the stored questions behind them. The last needs no
 * player: it builds a pool from files it has just written, where one bad entry must stop the
 * loading with a message that names file and question.
 */
#include "connector/records/Questions.h"
#include "engine/data/Files.h"
#include "questions/fetching/GetQuestionsHelper.h"
#include "server/content/QuestionPool.h"
#include "tests/server/Players.h"

namespace vexmo::server {
namespace {

using namespace connector;

TEST_F(Players, ALevelThatIsTriedAgainAsksNewQuestionsAsEasyAsBefore) {
  Sql("insert into known_questions with recursive n(k) as (select 10001 union all select k + 1 from n where k < 10230) "
      "select 7, k, null from n");  // in duels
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
      // The shown questions are looked up by id in the answer, and each adds a third of its
      // percentage: 90, 75 and 60 would make 30 + 25 + 20 = 75, enough for the 70 wanted.
      for (const auto& each : *answer.Categories->at(0).Questions)
        if (each.id == question.id) share += each.Stats->PercentCorrect / double(shown);
    }
    EXPECT_GE(share, 70) << "at try " << attempt + 1;
    // The report has to go out before the next request, which must then bring none of these ids;
    // eight tries need 24 different ones.
    _ben.Ask(report);
  }
}

TEST_F(Players, ARoundAsksOnlyOnceAboutAThing) {
  std::map<int64_t, std::vector<std::string>> subjects;
  for (const auto& file :
       std::filesystem::directory_iterator(Folders::Assets().parent_path() / "server/data/questions"))
    for (const auto& stored : FromHand<std::vector<StoredQuestion>>(Files::Read(file.path()), file.path().filename()))
      subjects[stored.id] = stored.about;

  for (int category = 1; category <= 21; ++category) {
    SCOPED_TRACE(category);
    QuestionsWithDifficultyRequest request;
    request.questionSpecs.assign(2, {.CategoryId = category, .QuestionCount = 15, .QuestionLevel = {0, 100}});
    // Shared by both parts of the answer, so a subject may not return in the second 15 questions
    // either.
    std::set<std::string> met;
    for (const auto& part : _ben.Ask(request).Categories.Items())
      for (const auto& question : part.Questions.Items())
        for (const std::string& subject : subjects[question.id]) EXPECT_TRUE(met.insert(subject).second) << subject;
    // An id without stored subjects checks nothing above, so at least one subject must have been
    // met.
    EXPECT_FALSE(met.empty());
  }
}

TEST(QuestionPoolTest, ASlipIsNamed) {
  Database database(Folders::Data() / "a.db");
  Files::Write(Folders::Data() / "picture-questions.json", "[]");
  const auto read = [&](const std::string& second) {
    Files::Write(
        Folders::Data() / "questions/05.json",
        R"([{"id": 1, "question": "Two?", "correct": "2", "wrong": ["1", "3", "4"]}, {"question": "Three?", )" +
            second + "}]");
    QuestionPool{Handlers(database, Folders::Data(), {})};
  };
  constexpr const char* answers = "a question needs four different answers, a statement two";
  constexpr const char* id = "its id is missing, or another question's";
  // In turn: three answers, four of which two are the same, no correct one, the id of the first
  // entry, and no id.
  for (const auto& [second, slip] : {
           std::pair(R"("id": 2, "correct": "3", "wrong": ["1", "2"])", answers),
           std::pair(R"("id": 2, "correct": "3", "wrong": ["1", "2", "3"])", answers),
           std::pair(R"("id": 2, "wrong": ["1", "2", "4"])", answers),
           std::pair(R"("id": 1, "correct": "3", "wrong": ["1", "2", "4"])", id),
           std::pair(R"("correct": "3", "wrong": ["1", "2", "4"])", id),
       })
    EXPECT_THAT([&] { read(second); },
                testing::ThrowsMessage<JsonError>(fmt::format("questions/05.json: \"Three?\": {}", slip)));
  EXPECT_NO_THROW(read(R"("id": 2, "correct": "true", "wrong": ["false"])"));
}

}  // namespace
}  // namespace vexmo::server
