/*
 * Takes a finished round and appends its answers to those the quiz already has. A round that is
 * already covered is dropped. An unlockable quiz stores the result in its progress, followed by
 * tracking and a save, while other quizzes submit it. What is stored or submitted is the whole
 * list of answers, not just the new ones.
 */
#include "quizzes/special/SpecialQuizPayloadReadyListener.h"

#include "account/LocalPlayer.h"
#include "economy/levels/ProgressionManager.h"
#include "quizzes/special/UnlockableQuizDataModel.h"
#include "tracking/AttributionEventTracking.h"
#include "tracking/Tracking.h"

namespace vexmo::quizzes {

using questions::SpecialQuizAnswerDataModel;
using tracking::Tracking;

namespace {

// Has to run once the round is stored: the last round lifts the count from 15 to 18, and that
// reports the finish.
void TrackStartOrEnd(const UnlockableQuizDataModel& quiz, bool wasFirstRound) {
  const int level = economy::ProgressionManager::Instance().Level();
  const bool playedBefore = quiz.answers && !quiz.answers->answers.empty();
  const bool finishedBefore = quiz.answers && quiz.answers->HasCompleted();
  if (wasFirstRound) Tracking::TrackProgressionQuizStarted(level, quiz.quizId, playedBefore, finishedBefore);
  if (quiz.GetAnswersCount() == SpecialQuizDataModel::QuestionsPerQuiz)
    Tracking::TrackProgressionQuizFinished(level, quiz.quizId, playedBefore, finishedBefore);
}

void StoreInProgress(const UnlockableQuizDataModel& quiz, const QuizAnswers& answers) {
  if (!quiz.FindProgress()) return;
  // Read before SetAnswers(), after which the quiz would have progress.
  const bool isFirstRound = !quiz.HasProgress();
  SetAnswers(*quiz.FindProgress(), answers);
  TrackStartOrEnd(quiz, isFirstRound);
  account::PrivateState().Save(true);
}

}  // namespace

void SpecialQuizPayloadReadyListener::OnPayloadsReady(duel::ClassicGamePayloadType payloadType,
                                                      const duel::GamePayloads& gamePayloads) {
  using enum duel::ClassicGamePayloadType;
  if (payloadType != SpecialPlayRound && payloadType != SpecialPlayFinalRound) return Log::Error(InvalidTypeMessage);

  QuizAnswers answers = _quizzes->TryGetCurrentAnswers(_quizId);
  // at() throws on an empty list, and the cast to a reference throws on another kind of payload.
  const auto& turn = dynamic_cast<const duel::PlayedTurnPayload&>(*gamePayloads.at(0));
  // Round 2 has 6 answers before it; with 9 in the quiz the round is already there.
  if (std::ssize(answers) > turn.RoundIndex * SpecialQuizDataModel::QuestionsPerRound) return;  // on another device
  const std::string now = Clock::UtcNow().ToString(SpecialQuizAnswerDataModel::TimePattern);
  for (const auto& answer : turn.Answers) answers.push_back({answer.index, answer.elapsedTime, now});

  const QuizRef quiz = _quizzes->TryGetQuizFromCache(_quizId);
  // A cast of null gives null, so the answers of an uncached quiz are submitted as well.
  if (const auto* unlocked = dynamic_cast<const UnlockableQuizDataModel*>(quiz.get()))
    StoreInProgress(*unlocked, answers);
  else
    _quizzes->SubmitQuizAnswers(_quizId, answers, false);
  if (quiz && quiz->HasCompleted()) tracking::AttributionEventTracking::TrackRoundsPlayed();
}

}  // namespace vexmo::quizzes
