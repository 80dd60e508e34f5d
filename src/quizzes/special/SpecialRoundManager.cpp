/*
 * Plays a special quiz round by round and keeps an unfinished round in the store.
 * PreAnswerCurrentQuestion() takes an answer, or parks a wrong one in _pending when paying to
 * retry is enabled; Accept() writes it into _turn and hands the round over with the third answer.
 * AnswerCurrentQuestion() then moves the state on, so it has to come second. _roundIndex, _turn,
 * _roundQuestionIndex and _pending belong together: Save() stores all four, CleanUp() clears the
 * last three, and GoToOpenRound() sets the first from the quiz.
 */
#include "quizzes/special/SpecialRoundManager.h"

#include "account/VexmoUserExtensions.h"
#include "connector/Transaction.h"
#include "duel/question/QuestionViewModel.h"
#include "economy/GameBalanceConfig.h"
#include "services/extensions/StringExtensions.h"

namespace vexmo::quizzes {

using duel::DuelRules;
using questions::AnswerDataModel;
using Completion = duel::RoundCompletionState;
using Flow = duel::RoundFlowState;
using View = duel::RoundViewState;

namespace {

struct SaveData {
  duel::PlayedTurnPayload FirstTurnPayload;
  int RoundQuestionIndex = 0;
  int RoundIndex = -1;
  std::optional<duel::PendingPayToRetryData> PendingPayToRetryData;

  // A save from another round or of the wrong shape is ignored. An index of 3 can't fit, because
  // Accept() removes the save of a full round instead of writing it. A default SaveData has round
  // -1, which matches nothing, since GoToOpenRound() stays at 0 or above.
  bool Fits(int round) const {
    return RoundIndex == round && FirstTurnPayload.Answers.size() == DuelRules::QuestionsPerRound &&
           RoundQuestionIndex >= 0 && RoundQuestionIndex < DuelRules::QuestionsPerRound;
  }

  static constexpr auto Fields() {
    using S = SaveData;
    return FieldTable(Field("FirstTurnPayload", &S::FirstTurnPayload),
                      Field("RoundQuestionIndex", &S::RoundQuestionIndex), Field("RoundIndex", &S::RoundIndex),
                      Field("PendingPayToRetryData", &S::PendingPayToRetryData));
  }
};

bool MayPayToRetry() {
  return economy::GameBalanceConfig::Get().PayToRetryData.GetEnabledByGameBehaviourType(
      duel::GameBehaviourType::ClassicSpecial);
}

}  // namespace

SpecialRoundManager::SpecialRoundManager(const std::string& quizId, VexmoSpecialQuizzesMethods& quizzes,
                                         std::shared_ptr<connector::IPersistence> store,
                                         std::shared_ptr<duel::IPayloadReadyListener> listener)
    : IRoundManager(std::move(listener)),
      _quizzes(quizzes),
      _quiz(quizzes.TryGetQuizFromCache(quizId)),
      _store(std::move(store)) {
  if (!_quiz) throw std::invalid_argument("there is no quiz " + quizId);
  // The round and its state must be set first: IsGameActive() and Fits() depend on them.
  GoToOpenRound();
  if (const auto save = _store->Get<SaveData>(SaveName()); IsGameActive() && save.Fits(_roundIndex)) {
    _turn = save.FirstTurnPayload;
    _roundQuestionIndex = save.RoundQuestionIndex;
    _pending = save.PendingPayToRetryData;
  }
}

void SpecialRoundManager::GoToOpenRound() {
  _roundIndex = std::max(_quiz->TryGetCurrentRoundIndex(), 0);
  if (_quiz->HasCompleted())
    _roundState = {Flow::SpecialFinished, View::StatsView, Completion::MatchCompleted};
  else
    _roundState = {FlowOfRound(), View::StatsView, Completion::Ongoing};
}

// While round 2 is being played, 6 answers in the quiz leave it open and 9 close it (9 / 3 = 3),
// as when another device has sent the round. Without a quiz it counts as open, so the turn in play
// is kept.
bool SpecialRoundManager::IsRoundOpen() const {
  const QuizRef quiz = Quiz();
  return !quiz || quiz->TryGetCurrentRoundIndex() <= _roundIndex;
}

void SpecialRoundManager::UpdateBehaviour(bool) {
  const QuizRef quiz = Quiz();
  // Also start over when this manager's game has ended but the quiz is not completed.
  const bool beginsAnew = quiz && !quiz->HasCompleted() && !IsGameActive();
  if (IsRoundOpen() && !beginsAnew) return;
  CleanUp();
  _quiz = quiz;
  GoToOpenRound();
}

void SpecialRoundManager::StartTurn() {
  UpdateBehaviour(false);
  IsGameActive() ? ShowQuestions() : SetState(_roundState);
}

void SpecialRoundManager::PreAnswerCurrentQuestion(int answerIndex, float elapsedTime, int attemptsOnThisQuestion) {
  // A full round takes no more answers until AnswerCurrentQuestion() has reset the turn.
  if (_turn.IsReady) return;
  AnswerDataModel answer{
      .questionId = 1, .index = answerIndex, .questionIndex = _roundQuestionIndex, .elapsedTime = elapsedTime};
  Log::Information("[SpecialGameBehaviour] PreAnswerCurrentQuestion: {}", answer.ToString());
  // The question index stays put while an answer is pending, so the same question can be answered
  // again. The save lets a new manager for this round bring the pending answer back.
  if (answerIndex != questions::AnswerIndex::Correct && MayPayToRetry()) {
    answer.pendingPayToRetry = true;
    _turn.Answers[_roundQuestionIndex] = answer;
    _pending = {answer, attemptsOnThisQuestion};
    Save();
  } else if (!Accept(answer)) {
    return;
  }
  OnAnswerSelected(answer);
}

void SpecialRoundManager::PayToRetry() {
  if (!_pending) return;
  // The answer stays pending until a new one is given or ContinueToNextQuestion() accepts it.
  ++_pending->AttemptsOnQuestion;
  _pending->IsPaid = true;
  Save();
}

void SpecialRoundManager::ContinueToNextQuestion() {
  if (!_pending) return;
  // Copied, because Accept() resets _pending before it reads its argument.
  AnswerDataModel answer = _pending->Answer;
  answer.pendingPayToRetry = false;
  Accept(answer);
}

// False when handing the round over has ended this manager.
bool SpecialRoundManager::Accept(const AnswerDataModel& answer) {
  _pending.reset();
  _turn.RoundIndex = _roundIndex;
  _turn.Answers[_roundQuestionIndex] = answer;
  // With the index at 2, the line above fills the last slot; the index then becomes 3 and the turn
  // is ready.
  _turn.IsReady = ++_roundQuestionIndex == DuelRules::QuestionsPerRound;
  Log::Information("[SpecialGameBehaviour] _firstRoundPayload is ready? {}", services::TrueOrFalse(_turn.IsReady));
  if (!_turn.IsReady) {
    Save();
    return true;
  }
  if (_roundState.FlowState == Flow::SpecialFinished) return true;

  using enum duel::ClassicGamePayloadType;
  Log::Information("[SpecialGameBehaviour] Match {}round complete - RoundIndex: {}", IsFinalRound() ? "final " : "",
                   _roundIndex);
  // Lives to the end of the method, so it spans both the removal of the save and the hand-over.
  const connector::Transaction together;
  // Removed first, since the hand-over may end this manager.
  _store->Remove(SaveName());
  if (!HandOver(IsFinalRound() ? SpecialPlayFinalRound : SpecialPlayRound,
                {std::make_shared<const duel::PlayedTurnPayload>(_turn)}))
    return false;
  // Keeps IsRoundOpen() true once the quiz has these answers: after round 2 it holds 9, whose
  // index 3 now equals _roundIndex.
  ++_roundIndex;
  return true;
}

void SpecialRoundManager::AnswerCurrentQuestion(int answerIndex, float) {
  Log::Information("[SpecialGameBehaviour] Answered:{} RoundIndex:{} QuestionIndex:{}", answerIndex, _roundIndex,
                   _roundQuestionIndex);
  // Accept() has already advanced the index, so below 3 there is a question left in the round, or
  // one still pending. The answer itself is only logged here.
  if (_roundQuestionIndex < DuelRules::QuestionsPerRound) {
    Log::Information("[SpecialGameBehaviour] Question round complete - QuestionRoundIndex: {} RoundIndex: {}",
                     _roundQuestionIndex, _roundIndex);
    SetViewState(View::QuestionView, Completion::Ongoing);
  } else if (_turn.IsReady && _roundState.FlowState == Flow::SpecialPlay) {
    _turn.Reset();
    _roundQuestionIndex = 0;
    Log::Information("[SpecialGameBehaviour] Player round complete - new RoundIndex: {} new QuestionRoundIndex: {}",
                     _roundIndex, _roundQuestionIndex);
    // Accept() has moved _roundIndex on, so FlowOfRound() judges the new round.
    SetState({FlowOfRound(), View::StatsView, Completion::Ongoing});
  } else if (_turn.IsReady && _roundState.FlowState == Flow::SpecialPlayFinal) {
    Log::Information("[SpecialGameBehaviour] Match final round complete - RoundIndex: {}", _roundIndex);
    // The turn stays ready, which blocks further answers, and MatchCompleted makes the game
    // inactive.
    SetViewState(View::StatsView, Completion::MatchCompleted);
  }
}

void SpecialRoundManager::SetState(duel::ClassicRoundState state) {
  Log::Information("[SpecialGameBehaviour] State: {}", state.ToString());
  IRoundManager::SetState(state);
}

Flow SpecialRoundManager::FlowOfRound() const { return IsFinalRound() ? Flow::SpecialPlayFinal : Flow::SpecialPlay; }

void SpecialRoundManager::Save() {
  _store->Put(SaveName(), SaveData{_turn, _roundQuestionIndex, _roundIndex, _pending});
}

// Leaves _roundIndex and _roundState as they are; UpdateBehaviour() has GoToOpenRound() set them
// next.
void SpecialRoundManager::CleanUp() {
  _store->Remove(SaveName());
  _turn.Reset();
  _pending.reset();
  _roundQuestionIndex = 0;
}

bool SpecialRoundManager::IsGameActive() const {
  return !_quiz->HasCompleted() && _roundState.CompletionState != Completion::MatchCompleted;
}

std::optional<account::VexmoUser> SpecialRoundManager::GetLocalUser() const {
  return account::VexmoUserExtensions::GetLocalUser();
}

int SpecialRoundManager::GetCurrentCategory() const { throw std::logic_error("a special quiz has no categories"); }

const duel::SelectCategoryPayload* SpecialRoundManager::GetChosenCategoryPayload() const {
  Log::Error("Special quizzes should not use this method");
  return nullptr;
}

duel::FullRounds SpecialRoundManager::GetFullRounds() const {
  const QuizRef quiz = Quiz();
  if (!quiz) return {};
  std::vector<duel::FullRoundModel> rounds = quiz->GetFullRounds();
  if (IsGameActive() && _roundIndex >= std::ssize(rounds)) {
    duel::PlayedTurnPayload open = _turn;
    // Accept() is what stamps the index on _turn, so it may be out of date before a round's first
    // accepted answer.
    open.RoundIndex = _roundIndex;
    rounds = quiz->GetFullRounds(open);
    // GetOpponentTurn() gives three answers; with one question answered, the last two are cut.
    rounds.back().playerBTurn->Answers.resize(_roundQuestionIndex);  // the others aren't to be seen yet
  }
  return {rounds.begin(), rounds.end()};
}

std::shared_ptr<duel::QuestionViewModel> SpecialRoundManager::GetQuestions() const {
  const QuizRef quiz = Quiz();
  if (!quiz) return nullptr;
  auto model = std::make_shared<duel::QuestionViewModel>();
  model->Type = Type();
  model->QuestionRoundIndex = _roundQuestionIndex;
  // The opponent's answers to all three questions, unlike the shortened list in GetFullRounds().
  model->OpponentAnswers = quiz->GetOpponentTurn(_roundIndex).Answers;
  model->OpponentCosmeticsData = quiz->GetOpponentUser().GetCosmeticsData();
  model->HideAnswerPercentages = quiz->HasCustomConfig() && quiz->GetCustomConfig()->HideAnswerPercentages;
  model->Category = {"0", quiz->name, quiz->color};
  model->SetQuestions(quiz->GetQuestionsForRound(_roundIndex));
  return model;
}

std::string SpecialRoundManager::ToString() const {
  return fmt::format("[SpecialGameBehaviour] RoundIndex:{} QuestionRoundIndex:{} RoundState:{}", _roundIndex,
                     _roundQuestionIndex, _roundState.ToString());
}

}  // namespace vexmo::quizzes
