/*
 * Plays special quizzes through the client's module against a whole game with its own server, and
 * checks what the module's cache holds before and after a reply. Several tests submit answers
 * without waiting, look at the cached quiz at once, and then await the promise to see that the
 * reply undoes nothing. Other players and devices are rows written straight into the server's
 * quiz_answers table. The server's quizzes have 18 questions in rounds of three, so three answers
 * finish round 0. The last test needs no game and parses its quiz from text.
 */
#include <gmock/gmock.h>

#include "account/state/PersistedState.h"
#include "backend/HubModules.h"
#include "backend/Vantor.h"
#include "quizzes/lists/EventsViewModel.h"
#include "quizzes/special/UnlockableQuizDataModel.h"
#include "quizzes/special/VexmoSpecialQuizzesMethods.h"
#include "quizzes/special/VexmoSpecialQuizzesRequests.h"
#include "server/core/Database.h"
#include "services/time/CommonHelper.h"
#include "tests/support/Refusal.h"
#include "tests/support/WholeGame.h"

namespace vexmo::quizzes {

namespace {

using support::Await;

class SpecialQuizzes : public testing::Test {
 protected:
  SpecialQuizzes() { _game.Do("do begin-at-home"); }

  static VexmoSpecialQuizzesMethods& Module() { return *backend::FindModule<VexmoSpecialQuizzesMethods>(); }
  static auto& State() { return Assets::Named<account::VexmoPersistedUserState>("PrivateState"); }
  static QuizAnswers Answers(size_t count, int answer = 0) { return QuizAnswers(count, {.answer = answer, .time = 4}); }

  support::WholeGame _game;
};

TEST_F(SpecialQuizzes, SomeAreRunningWhateverTheMonth) {
  // No calendar month is longer than 31 days, so each pass looks at a later month than the one
  // before. From 31 January the skip lands in March.
  for (int month = 0; month < 3; ++month) {
    const auto all = Await(_game, Module().RequestAllQuizzes(true));
    EXPECT_GE(all.size(), 4);
    EXPECT_EQ(std::ranges::count_if(all, &SpecialQuizDataModel::IsAvailable), 3);
    for (const QuizRef& quiz : all) EXPECT_TRUE(quiz->IsValid() && quiz->questions.size() == 18) << quiz->quizId;
    _game.Do("skip 31 days");
  }
}

TEST_F(SpecialQuizzes, AreNamedInThePlayersLanguageOrElseInEnglish) {
  VexmoSpecialQuizzesRequests requests(backend::Vantor::Instance()->QueueExecutor());
  const auto german = Await(_game, requests.GetQuiz("night-sky", "de_DE")).Quiz.value();
  EXPECT_EQ(german.name, "Der Nachthimmel");
  EXPECT_EQ(german.quizEndCard.value().headline, "Sicher gelandet!");
  EXPECT_EQ(Await(_game, requests.GetQuiz("night-sky", "en_US")).Quiz.value().name, "The night sky");
}

TEST_F(SpecialQuizzes, TheOpenOnesAreAskedForOnlyEverySoOften) {
  _game.Do("skip 11 minutes");
  EXPECT_EQ(Await(_game, Module().RequestAvailableQuizzes()).size(), 3);
  const QuizRef kept = Module().TryGetQuizFromCache("night-sky");
  EXPECT_TRUE(Module().RequestAvailableQuizzes().IsResolved());

  _game.Do("skip 11 minutes");
  Await(_game, Module().RequestAvailableQuizzes());
  // QuizRef is a shared pointer, so this compares objects: a refresh that brings nothing new must
  // leave the cached one in place for those who hold it.
  EXPECT_EQ(Module().TryGetQuizFromCache("night-sky"), kept);
}

TEST_F(SpecialQuizzes, AnswersCountAtOnceAndTheLastBringsTheRanking) {
  Await(_game, Module().RequestAllQuizzes(true));
  const QuizRef played = Module().TryGetQuizFromCache("night-sky");
  const auto firstRound = Module().SubmitQuizAnswers("night-sky", Answers(3), false);
  // Looked up before the reply is awaited: the device counts the three answers itself, which moves
  // the quiz from round 0 to round 1.
  EXPECT_EQ(Module().TryGetCurrentRoundIndex("night-sky"), 1);
  Await(_game, firstRound);
  EXPECT_EQ(Module().TryGetQuizFromCache("night-sky"), played);
  EXPECT_TRUE(Await(_game, Module().SubmitQuizAnswers("night-sky", Answers(3), true))->HasGivenUp());
  EXPECT_NE(support::RefusalOf(_game, Module().SubmitQuizAnswers("wild-records", Answers(3, 7), false)), "");

  // A submission carries the answers from the first question on, so these eighteen also claim 1
  // for the three that were sent as 0 before.
  const auto last = Module().SubmitQuizAnswers("night-sky", Answers(18, 1), false);
  EXPECT_TRUE(Module().HasCompleted("night-sky"));
  Await(_game, last);
  const QuizRef ranked = Module().TryGetQuizFromCache("night-sky");
  EXPECT_EQ(ranked->GetAnswers().at(2).answer, 0);  // the server keeps what it had
  EXPECT_GT(ranked->GetRankingPercentage(), 0.9f);

  // Dismissing leaves a completed quiz alone while it still runs; it is noted in the player's
  // state only once its time has passed.
  Module().DismissCompleted();
  EXPECT_THAT(State().ClassicSpecial().DismissedQuizzes.Dismissed, testing::IsEmpty());
  _game.Do("skip 100 days");
  Module().DismissCompleted();
  EXPECT_THAT(State().ClassicSpecial().DismissedQuizzes.Dismissed, testing::ElementsAre("night-sky"));
}

TEST_F(SpecialQuizzes, AnAnswerToOneRoundDoesntTakeTheNextBack) {
  Await(_game, Module().RequestAllQuizzes(true));
  const auto first = Module().SubmitQuizAnswers("night-sky", Answers(3), false);
  // The extra row gives the server something new to tell, so the reply to the first round can't
  // pass for an unchanged quiz. That reply may know three answers where the device already has
  // six, and taking it over whole would set the round index back from 2 to 1.
  _game.server.WithDatabase([](server::Database& database) {  // meanwhile somebody else finishes it
    database.Run("insert into quiz_answers values (9999, 'night-sky', '[]', 9, 1, 0)");
  });
  const auto second = Module().SubmitQuizAnswers("night-sky", Answers(6), false);
  Await(_game, first);
  EXPECT_EQ(Module().TryGetCurrentRoundIndex("night-sky"), 2);
  Await(_game, second);
  EXPECT_EQ(Module().TryGetCurrentRoundIndex("night-sky"), 2);
}

TEST_F(SpecialQuizzes, OfARoundThatTwoDevicesHavePlayedTheFirstAnswersCount) {
  Await(_game, Module().RequestAllQuizzes(true));
  QuizAnswers others = Answers(3);
  for (auto& each : others) each.answer = 2;
  // The same player's row, with answers of 2 and marked as given up. Both must win over the three
  // answers of 0 sent later.
  const questions::SpecialQuizAnswersDataModel stored{"night-sky", true, "", others};
  _game.server.WithDatabase([&](server::Database& database) {
    database.Run("insert into quiz_answers values (?, ?, ?, 0, 0, 0)", _game.UserId(), "night-sky", ToText(stored));
  });
  Await(_game, Module().SubmitQuizAnswers("night-sky", Answers(3), false));
  const QuizRef quiz = Module().TryGetQuizFromCache("night-sky");
  EXPECT_EQ(quiz->GetAnswers().at(0).answer, 2);
  EXPECT_TRUE(quiz->HasGivenUp());
}

TEST_F(SpecialQuizzes, TheListTakesNothingBackThatTheGameKnowsBetter) {
  Await(_game, Module().RequestUnlockableQuiz("film-night"));
  const QuizRef played = Module().TryGetQuizFromCache("night-sky");
  // The list is asked for before the two submissions, so its reply may know nothing of them and
  // must not overwrite what the device has noted meanwhile.
  const auto list = Module().RequestAllQuizzes(true);
  const auto answered = Module().SubmitQuizAnswers("night-sky", Answers(3), false);
  const auto skipped = Module().SubmitQuizAnswers("wild-records", {}, true);
  Await(_game, list);
  EXPECT_EQ(Module().TryGetQuizFromCache("night-sky"), played);
  const QuizRef given = Module().TryGetQuizFromCache("wild-records");
  EXPECT_TRUE(given->HasGivenUp());
  EXPECT_THAT(EventsViewModel::PagesOf({given}), testing::IsEmpty());
  Await(_game, answered);
  Await(_game, skipped);

  // Looks the quiz up afresh at each call, since a reply may put another object into the cache;
  // the cast gives null if that object is no longer an unlockable quiz.
  const auto unlocked = [] {
    return std::dynamic_pointer_cast<UnlockableQuizDataModel>(Module().TryGetQuizFromCache("film-night"));
  };
  ASSERT_TRUE(unlocked());
  Await(_game, Module().SubmitQuizAnswers("film-night", Answers(3), true));
  ASSERT_TRUE(unlocked());
  EXPECT_TRUE(unlocked()->HasGivenUp());
}

TEST_F(SpecialQuizzes, AFinishedOneCanBePlayedAnewWhenItComesRoundAgain) {
  Await(_game, Module().RequestAllQuizzes(true));
  const QuizRef played = Module().TryGetQuizFromCache("night-sky");
  Await(_game, Module().SubmitQuizAnswers("night-sky", Answers(18), false));
  Await(_game, Module().SubmitQuizAnswers("wild-records", {}, true));
  _game.server.WithDatabase([](server::Database& database) {  // somebody else, who then stays away
    database.Run("insert into quiz_answers select 9999, quiz, answers, score, is_finished, time from quiz_answers");
  });
  _game.Do("skip 100 days");
  Module().DismissCompleted();
  _game.Pass(2);  // the open home page asks for it
  EXPECT_EQ(Module().TryGetCurrentRoundIndex("night-sky"), -1);
  EXPECT_FALSE(Module().TryGetQuizFromCache("wild-records")->HasGivenUp());
  // The count was taken before anybody's answers were stored, so an equal one now shows that the
  // players of the earlier run aren't counted in the new one.
  EXPECT_EQ(Module().TryGetQuizFromCache("night-sky")->numberOfPlayers, played->numberOfPlayers);
  _game.Do("wait 2\nscroll Carousel left to \"The night sky\"");
  Await(_game, Module().RequestAllQuizzes(true));

  const DateTime month = played->publicationDateRange.lower;
  // The finished run stays available under its id and the month it began in: one from March 2026
  // would be night-sky-2026-03.
  const QuizRef kept = Module().TryGetQuizFromCache("night-sky" + month.ToString("-yyyy-MM"));
  ASSERT_TRUE(kept);
  EXPECT_TRUE(kept->HasCompleted() && kept->IsExpired());
  EXPECT_EQ(kept->publicationDateRange.lower, month);
}

TEST_F(SpecialQuizzes, AnUnlockedOneLivesInThePlayersDocument) {
  Await(_game, Module().RequestUnlockableQuiz("film-night"));
  const auto quiz = std::dynamic_pointer_cast<UnlockableQuizDataModel>(Module().TryGetQuizFromCache("film-night"));
  ASSERT_TRUE(quiz);
  EXPECT_TRUE(quiz->IsExpired());
  EXPECT_EQ(quiz->GetCustomAnswerIndexForIndex(17), 1);

  const DateTime end = services::CommonHelper::GetCurrentServerTime().AddHours(48);
  State().UnlockableQuizProgresses().push_back({"film-night", end.Packed(), {1, 1, 1}});
  State().Save(true);
  _game.Pass(2);  // the merge replaces the document
  // The quiz object is older than the document it now reads, so it has to find its progress anew;
  // a pointer kept from before would lead into the replaced one.
  EXPECT_TRUE(quiz->IsAvailable());
  // Eighteen answers of 0 are laid over three of 1: the three stay, and the rest complete the
  // quiz.
  SetAnswers(*quiz->FindProgress(), Answers(18));
  EXPECT_TRUE(quiz->HasCompleted());
  EXPECT_EQ(quiz->GetAnswers().at(2).answer, 1);
}

TEST(SpecialQuiz, TheOpponentAnswersAsMostDoWhereItsFixedAnswersEnd) {
  auto quiz = FromText<SpecialQuizDataModel>(
      R"({"questions": [{}, {"questionStatistics": {"correctAnswerPercent": 30, "wrong2AnswerPercent": 70}}, {}, {}]})");
  quiz.SetCustomConfig(duel::SpecialQuizCustomConfig{.Answers = {{3}}});
  // Position 0 has the fixed answer 3. At 1 the fixed ones have ended, and 70 percent for wrong2
  // beats 30 for the correct answer, which gives 2. Question 2 has no statistics and position 40
  // lies past the four questions, so both fall back to 0.
  for (const auto& [position, answer] : {std::pair(0, 3), {1, 2}, {2, 0}, {40, 0}})
    EXPECT_EQ(quiz.GetCustomAnswerIndexForIndex(position), answer);
  // Four questions make one full round of three; the one left over makes no round, so round 1 is
  // empty.
  EXPECT_EQ(quiz.GetCategoryForRound(0).questions.size(), 3);
  EXPECT_THAT(quiz.GetQuestionsForRound(1), testing::IsEmpty());
}

}  // namespace

}  // namespace vexmo::quizzes
