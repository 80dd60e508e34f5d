/*
 * Plays a special quiz question by question through SpecialRoundManager and checks where it stands
 * after leaving, returning or playing on another device. The manager works on the quiz module and
 * a turn store, and Open builds a new one, so whatever survives Open must have come from those
 * two. Another device is played by writing the player's own row into the server's database, which
 * the manager learns of once the module has a fresh copy of the quiz.
 */
#include <gmock/gmock.h>

#include "account/state/PersistedState.h"
#include "backend/HubModules.h"
#include "duel/turn/TurnStore.h"
#include "quizzes/special/SpecialQuizPayloadReadyListener.h"
#include "quizzes/special/SpecialRoundManager.h"
#include "tests/support/WholeGame.h"

namespace vexmo::quizzes {
namespace {

using Flow = duel::RoundFlowState;

class SpecialRoundManagerTest : public testing::Test {
 protected:
  SpecialRoundManagerTest() {
    _game.Do("do begin-at-home");
    _quizId = support::Await(_game, Quizzes().RequestAllQuizzes(true)).at(0)->quizId;
    Open();
  }

  static VexmoSpecialQuizzesMethods& Quizzes() { return *backend::FindModule<VexmoSpecialQuizzesMethods>(); }
  // Needs _quizId to be set. Replacing the manager stands for leaving the quiz and entering it
  // again, as nothing is handed over from the old one.
  void Open() {
    _manager.emplace(_quizId, Quizzes(), duel::OpenTurnStore(),
                     std::make_shared<SpecialQuizPayloadReadyListener>(_quizId, Quizzes()));
  }
  void AnswerRight(int count) {
    for (; count > 0; --count) {
      _manager->StartTurn();
      _manager->PreAnswerCurrentQuestion(0, 2, 0);
      _manager->AnswerCurrentQuestion(0, 2);
    }
  }
  // Also what this device has played already.
  void PlayElsewhere(int answers) {
    // Eighteen answers are the whole quiz, so only then is the time of completion filled in. The
    // answers are 1, which tells them apart from the 0 that AnswerRight gives.
    const questions::SpecialQuizAnswersDataModel state{_quizId, false, answers == 18 ? "2026-01-01 12:00:00" : "",
                                                       QuizAnswers(answers, {.answer = 1})};
    _game.server.WithDatabase([&](server::Database& database) {
      database.Run("insert or replace into quiz_answers values (?, ?, ?, 0, 0, 0)", _game.UserId(), _quizId,
                   ToText(state));
    });
  }

  support::WholeGame _game;
  std::string _quizId;
  std::optional<SpecialRoundManager> _manager;
};

TEST_F(SpecialRoundManagerTest, AQuizIsLeftResumedAndFinished) {
  AnswerRight(8);
  Open();
  // Eight answers are two full rounds of three and two questions of the third, so play resumes at
  // round 2, question 2.
  EXPECT_EQ(_manager->RoundIndex(), 2);
  EXPECT_EQ(_manager->RoundQuestionIndex(), 2);
  AnswerRight(7);
  EXPECT_EQ(_manager->RoundState().FlowState, Flow::SpecialPlayFinal);
  AnswerRight(3);
  EXPECT_EQ(_manager->RoundState().CompletionState, duel::RoundCompletionState::MatchCompleted);

  const auto rounds = support::Await(_game, Quizzes().RequestQuiz(_quizId))->GetFullRounds();  // the server's copy
  ASSERT_EQ(rounds.size(), 6u);
  EXPECT_EQ(rounds[5].playerATurn->GetScore(), 3);
  EXPECT_EQ(rounds[5].playerBTurn->User.userId, -1);
  Open();
  EXPECT_EQ(_manager->RoundState().FlowState, Flow::SpecialFinished);

  _game.Do("skip 100 days");  // it has come round again
  support::Await(_game, Quizzes().RequestAllQuizzes(true));
  // The same manager has to notice that the finished quiz has been replaced by a new run, and
  // start again at round 0.
  _manager->UpdateBehaviour(true);
  EXPECT_TRUE(_manager->IsGameActive());
  EXPECT_EQ(_manager->RoundIndex(), 0);
}

TEST_F(SpecialRoundManagerTest, WhatAnotherDeviceHasPlayedIsPassedOver) {
  PlayElsewhere(6);
  AnswerRight(3);
  // The server keeps the six answers it has, so its reply moves the quiz on to round 2. Without
  // waiting for it, the next three answers would go to round 1. Of the 15 answers given here the
  // first three are dropped, which leaves 12 of 0.
  ASSERT_TRUE(_game.RunUntil([&] { return Quizzes().TryGetCurrentRoundIndex(_quizId) == 2; }));
  AnswerRight(3);
  EXPECT_EQ(_manager->RoundIndex(), 3);
  AnswerRight(9);
  EXPECT_EQ(_manager->RoundState().CompletionState, duel::RoundCompletionState::MatchCompleted);
  const auto answers = support::Await(_game, Quizzes().RequestQuiz(_quizId))->GetAnswers();
  EXPECT_EQ(std::ranges::count(answers, 0, &questions::SpecialQuizAnswerDataModel::answer), 12);
}

TEST_F(SpecialRoundManagerTest, AnAnswerIsHeldBackNoLongerWhenAnotherDeviceHasPlayedItsRound) {
  AnswerRight(1);
  _manager->PreAnswerCurrentQuestion(9, 20, 0);
  EXPECT_TRUE(_manager->IsRoundOpen());
  PlayElsewhere(3);
  support::Await(_game, Quizzes().RequestQuiz(_quizId));
  // The fresh copy closes the round as soon as it is in the cache, but the manager lets go of the
  // held answer and moves on only in UpdateBehaviour.
  EXPECT_FALSE(_manager->IsRoundOpen());
  _manager->UpdateBehaviour(true);
  EXPECT_FALSE(_manager->PendingPayToRetryData());
  EXPECT_EQ(_manager->RoundIndex(), 1);

  PlayElsewhere(18);
  support::Await(_game, Quizzes().RequestQuiz(_quizId));
  _manager->UpdateBehaviour(true);
  EXPECT_FALSE(_manager->IsGameActive());
}

TEST_F(SpecialRoundManagerTest, AnUnlockedQuizReportsItsStartAndItsEnd) {
  _quizId = "film-night";
  support::Await(_game, Quizzes().RequestUnlockableQuiz(_quizId));
  auto& state = Assets::Named<account::VexmoPersistedUserState>("PrivateState");
  // The progress entry is what makes the quiz playable, so it has to be there before the manager
  // is opened.
  state.UnlockableQuizProgresses().push_back({_quizId, Clock::UtcNow().AddHours(48).Packed()});
  Open();
  AnswerRight(18);
  EXPECT_TRUE(Quizzes().HasCompleted(_quizId));
  _game.Pass(70);  // events go out in batches
  for (const char* event : {"ProgressionQuizStarted", "ProgressionQuizFinished"})
    _game.Do(fmt::format(R"(expect row "select 1 from custom_events where name = '{}'")", event));
}

TEST_F(SpecialRoundManagerTest, AWrongAnswerIsHeldBackUntilThePlayerDeclines) {
  AnswerRight(2);
  _manager->PreAnswerCurrentQuestion(9, 20, 0);
  _manager->PayToRetry();
  _manager->PreAnswerCurrentQuestion(2, 4, 1);
  Open();
  ASSERT_TRUE(_manager->PendingPayToRetryData());
  EXPECT_EQ(_manager->PendingPayToRetryData()->AttemptsOnQuestion, 1);
  // Two questions are answered and the third is held back, yet the module has nothing: it gets
  // answers by the round. Declining the retry completes the round and hands over all three, with
  // the wrong 2 in its place.
  EXPECT_TRUE(Quizzes().TryGetCurrentAnswers(_quizId).empty());

  _manager->ContinueToNextQuestion();
  EXPECT_EQ(Quizzes().TryGetCurrentAnswers(_quizId).at(2).answer, 2);
  Open();
  EXPECT_EQ(_manager->RoundIndex(), 1);
  EXPECT_FALSE(_manager->PendingPayToRetryData());
}

}  // namespace
}  // namespace vexmo::quizzes
