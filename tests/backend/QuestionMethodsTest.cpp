/*
 * Runs the question module against a real server through a logged-in game client. Questions
 * received go onto a list per category, which keeps them from coming again soon; answers are
 * collected and sent to the server in a report. The tests check that list's length and order, the
 * difficulty and variety of the server's questions, and which arguments are refused. The last ones
 * cut reports off or make them fail, and count in the database that each answer arrives once.
 */
#include <gmock/gmock.h>

#include "backend/questions/QuestionMethods.h"
#include "engine/data/Folders.h"
#include "server/core/Server.h"
#include "tests/support/Await.h"
#include "tests/support/GameClient.h"

namespace vexmo::backend {
namespace {

using Numbers = std::vector<int>;

class QuestionMethodsTest : public testing::Test {
 protected:
  // An EXPECT, since the ASSERT macros return from the function and can't be used in a
  // constructor.
  QuestionMethodsTest() { EXPECT_TRUE(_game.LogIn()); }

  std::vector<connector::QuestionWithDifficulty> Fetch(int count, int from = 0, int to = 100) {
    return support::Await(_game, _questions.GetQuestionsWithDifficulty("en_GB", 7, "mixed", count, from, to))
        .Categories->at(0)
        .Questions.Items();
  }

  server::Server _server{{.folder = Folders::Data() / "server"}};
  // Made before the game, whose settings name it among the additional methods.
  QuestionMethods& _questions = Assets::Make<QuestionMethods>("questions");
  support::GameClient _game{_server.ApiUrl(), "Ada", {{"additionalMethods", {"questions"}}}};
};

TEST_F(QuestionMethodsTest, WhatWasAnsweredDoesNotComeAgainSoon) {
  Numbers received;
  // Seven rounds of five make 35 questions, all different. The list has room for 30, so it ends up
  // with the last 30 in the order received, and the first round has dropped off.
  for (int i = 0; i < 7; ++i) {
    for (const auto& question : Fetch(5)) {
      received.push_back(question.RevisionId);
      _questions.AnswerQuestion(question, 0);
    }
    support::Await(_game, _questions.ReportUserAnswersToQuestions());
  }
  EXPECT_EQ(std::set<int>(received.begin(), received.end()).size(), 35);
  EXPECT_EQ(_questions.GetBlacklistForCategoryId(7), Numbers(received.end() - 30, received.end()));

  // Counts go with categories by position: one question from 7 and two from 8, which the second
  // list then holds.
  const auto category = ToJson(
      support::Await(_game, _questions.GetQuestionsWithDifficulty("en_GB", Numbers{7, 8}, "mixed", {1, 2}, 0, 100)));
  EXPECT_EQ(category.at("categories").at(1).at("questions").size(), 2);
  EXPECT_EQ(_questions.GetBlacklistForCategoryId(8).size(), 2);
  _questions.ClearBlacklist();
  EXPECT_THAT(_questions.GetBlacklistForCategoryId(7), testing::IsEmpty());
}

TEST_F(QuestionMethodsTest, TheyAreAsHardAsWanted) {
  for (const auto& question : Fetch(5, 40, 70)) {
    // Both limits are included.
    EXPECT_THAT(question.Stats->PercentCorrect, testing::AllOf(testing::Ge(40), testing::Le(70)));
    EXPECT_EQ((std::set{question.Correct, question.Wrong1, question.Wrong2, question.Wrong3}.size()), 4);
  }
  connector::QuestionsWithDifficultyBatch batch;
  batch.ClientRequestGroup = "final";
  batch.QuestionCount = 3;
  const auto groups = support::Await(_game, _questions.GetQuestionsWithDifficultyBatched({batch}));
  EXPECT_EQ(groups.Responses->at(0).ClientRequestGroup, "final");
  EXPECT_EQ(groups.Responses->at(0).Categories->at(0).Questions->size(), 3);

  // A text in place of a number asks by tag. The answers to such statements are the words true and
  // false.
  const auto statements =
      support::Await(_game, _questions.GetQuestionsWithDifficulty("en_GB", "truefalse", "mixed", 30, 0, 100));
  ASSERT_EQ(statements.Categories->at(0).Questions->size(), 30);
  for (const auto& statement : statements.Categories->at(0).Questions.Items())
    EXPECT_THAT(statement.Correct, testing::AnyOf("true", "false"));
}

TEST_F(QuestionMethodsTest, EveryCategoryHasEnoughOfEveryDifficulty) {
  // Kept outside the loop, so a revision that turns up in two categories fails as well.
  std::set<int> revisions;
  for (int category = 1; category <= 21; ++category) {
    SCOPED_TRACE(category);
    // Asks for far more than the test requires, so that the category gives what it has.
    const auto answer =
        support::Await(_game, _questions.GetQuestionsWithDifficulty("en_GB", category, "mixed", 1000, 0, 100));
    const auto& questions = answer.Categories->at(0).Questions.Items();
    EXPECT_GE(questions.size(), 40);
    int hard = 0, middling = 0, easy = 0;
    for (const auto& each : questions) {
      EXPECT_TRUE(revisions.insert(each.RevisionId).second) << each.RevisionId;
      EXPECT_EQ((std::set{each.Correct, each.Wrong1, each.Wrong2, each.Wrong3}.size()), 4) << each.RevisionId;
      // Below 50 percent correct is hard, 50 up to but not including 70 is middling, and 70 or
      // more is easy. A question at exactly 50 is thus middling.
      ++(each.Stats->PercentCorrect < 50 ? hard : each.Stats->PercentCorrect < 70 ? middling : easy);
    }
    EXPECT_THAT((std::array{hard, middling, easy}), testing::Each(testing::Ge(9)));
  }
}

TEST_F(QuestionMethodsTest, AListKeepsTheLatestQuestionsInTheirOrder) {
  // Hands the module a made-up answer directly, so the revisions and their order are known
  // exactly.
  const auto receive = [&](const Numbers& revisions) {
    connector::QuestionResponse category{.categoryId = 3, .Questions = {}};
    category.Questions.emplace();
    for (const int revision : revisions) category.Questions->emplace_back().RevisionId = revision;
    _questions.HandleQuestions({category});
  };
  _questions.SetBlacklistSize(3);
  // The repeated 1 is not added again and keeps its first place.
  receive({1, 2, 1, 3});
  EXPECT_EQ(_questions.GetBlacklistForCategoryId(3), Numbers({1, 2, 3}));
  // The list is full at three, so the oldest, 1, makes room for 4.
  receive({4});
  EXPECT_EQ(_questions.GetBlacklistForCategoryId(3), Numbers({2, 3, 4}));
  _questions.SetBlacklistSize(1);
  // The smaller size doesn't cut the list by itself: it still holds 2, 3 and 4. Receiving 4 again
  // adds nothing and drops the 2, which leaves two entries although the size is one.
  receive({4});
  EXPECT_EQ(_questions.GetBlacklistForCategoryId(3), Numbers({3, 4}));  // one question takes one away
}

TEST_F(QuestionMethodsTest, WrongArgumentsAreRefusedAtOnce) {
  // Catches what the call itself throws, so a refusal that came later through the promise would go
  // unnoticed and return the empty text. The argument types pick the overload: a category or tag,
  // or lists of them.
  const auto messageOf = [&](auto source, auto count, auto from, auto to) -> std::string {
    try {
      _questions.GetQuestionsWithDifficulty("en_GB", source, "mixed", count, from, to);
    } catch (const std::invalid_argument& error) {
      return error.what();
    }
    return "";
  };
  const std::string range = "fromDifficulty should be lower than toDifficulty";
  const std::string count = "Questions to fetch must be higher than zero";
  using Texts = std::vector<std::string>;
  // Equal limits are allowed.
  EXPECT_EQ(messageOf(1, 1, 3, 3), "");
  // Both arguments are wrong here, which shows the order of the checks: for a single category the
  // range comes first.
  EXPECT_EQ(messageOf(1, 0, 4, 3), range);
  EXPECT_EQ(messageOf(std::string("daily"), 0, 3, 3), count);
  EXPECT_EQ(messageOf(Numbers{1, 2}, Numbers{1, 0}, 3, 4), count);
  // With lists the count is checked first, and with tags the message also names the tag.
  EXPECT_EQ(messageOf(Numbers{1}, Numbers{0}, Numbers{4}, Numbers{3}), count);
  EXPECT_EQ(messageOf(Texts{"a"}, Numbers{0}, Numbers{4}, Numbers{3}),
            "Questions to fetch with tag: a must be higher than zero");
  EXPECT_EQ(messageOf(Texts{"a"}, Numbers{1}, Numbers{4}, Numbers{3}),
            "fromDifficulty with tag: a should be lower than toDifficulty");
}

TEST_F(QuestionMethodsTest, EveryAnswerIsReportedOnce) {
  const auto question = Fetch(1).at(0);
  const auto counts = [&] {
    return _server.WithDatabase([](server::Database& database) {
      return database.Rows<int, int, int, int>("select correct, wrong1, wrong2, wrong3 from question_answers");
    });
  };
  // Answer 0 counts as correct and 2 as the second wrong one. The 4 lies beyond the four answers
  // and leaves no mark in the table.
  _questions.AnswerQuestion(question, 0);
  _questions.AnswerQuestion(question, 4);
  const auto first = _questions.ReportUserAnswersToQuestions();
  // Given after the report went out, so it has to wait for a later one and must not be wiped when
  // the first succeeds.
  _questions.AnswerQuestion(question, 2);  // while the others are on their way
  support::Await(_game, first);
  EXPECT_THAT(counts(), testing::ElementsAre(std::tuple(1, 0, 0, 0)));

  // Without its table the server can't store the report. The answer must survive that failure, and
  // the next report brings it.
  _server.WithDatabase([](server::Database& database) { database.Run("alter table question_answers rename to gone"); });
  EXPECT_THROW(support::Await(_game, _questions.ReportUserAnswersToQuestions()), VantorRequestException);
  _server.WithDatabase([](server::Database& database) { database.Run("alter table gone rename to question_answers"); });
  support::Await(_game, _questions.ReportUserAnswersToQuestions());
  // The correct answer of the first report is still counted once, so the later reports didn't
  // repeat it.
  EXPECT_THAT(counts(), testing::ElementsAre(std::tuple(1, 0, 1, 0)));
}

TEST_F(QuestionMethodsTest, AnswersWhoseReportALogoutDroppedGoWithTheNext) {
  _questions.AnswerQuestion(Fetch(1).at(0), 0);
  // Nobody waits for this report: the logout drops it while it is out.
  _questions.ReportUserAnswersToQuestions();
  _game.hub.Logout({});
  _game.hub.Get<IUserMethods>()->LoginOrRegister();
  // The answer goes with this report after the new login. A sum of one means it was neither lost
  // nor counted twice.
  support::Await(_game, _questions.ReportUserAnswersToQuestions());
  EXPECT_EQ(_server.WithDatabase([](server::Database& database) {
    return database.Value<int>("select sum(correct) from question_answers");
  }),
            1);
}

}  // namespace
}  // namespace vexmo::backend
