/*
 * Runs a question series as a chain of states. Init announces PreGame and waits for Continue,
 * which hides the card and then flips in the next question: TransitionIn at the start of the flip,
 * Playing at its end. An answer or a timeout leads to AnswerSelected, and Continue takes over
 * again. Each state is sent to the modules as one snapshot, which the end condition also reads.
 */
#include "questions/modular/GenericQuestionContainerBase.h"

#include "questions/fetching/GetQuestionsHelper.h"
#include "services/audio/GameSounds.h"

namespace vexmo::questions {

using enum QuestionContainerState;

void GenericQuestionContainerBase::Awake() {
  _timerModule->SetTimeoutCallback({this, &GenericQuestionContainerBase::OnTimeUp});
}

std::vector<QuestionModule*> GenericQuestionContainerBase::Modules() const {
  // The end condition isn't in this list, because it is asked directly; it gets resets and states
  // only if it is also among the extra modules.
  std::vector<QuestionModule*> modules{_answerModule, _continueModule, _cardModule, _timerModule, _scoringModule};
  modules.insert(modules.end(), _extraModules.begin(), _extraModules.end());
  return modules;
}

void GenericQuestionContainerBase::Init(const std::string& roomId, int roundIndex, QuestionList questions,
                                        CategoryList categories, Action<GameEndData> endCallback, bool alwaysDownload,
                                        int firstQuestionIndex) {
  _questions = std::move(questions);
  _categoriesData = std::move(categories);
  _endCallback = std::move(endCallback);
  // Both start one before the first question played, since Continue raises the counter before it
  // picks: -1 leads to question 0.
  _questionCounter = _currentQuestionIndex = firstQuestionIndex;
  _answerIndex = AnswerIndex::None;
  _lastAnswerScore = 0;
  _cardModule->Card().Downloads().TryDownloadAllImageQuestionsForRound(_questions, roomId, roundIndex, alwaysDownload);
  // Modules are reset before PreGame reaches them, so that they handle it from their starting
  // values.
  for (QuestionModule* module : Modules()) module->ResetModule();
  SetState(PreGame);
  OfferToContinue();
}

void GenericQuestionContainerBase::SetState(QuestionContainerState state) {
  // Before the first question the index may be -1, and the snapshot then describes question 0. An
  // empty list makes `at` throw, so Init needs at least one question.
  const QuestionDataModel& question = _questions.at(std::max(_currentQuestionIndex, 0));
  const QuestionData data{.QuestionCounter = _questionCounter,
                          .QuestionCount = int(_questions.size()),
                          .QuestionLimit = _endConditionModule->MaxQuestions(),
                          .Question = question,
                          .Category = GetCategory(question),
                          .PreviousState = State(),
                          .State = state,
                          .TotalScore = _scoringModule->TotalScore(),
                          .LastAnswerIndex = _answerIndex,
                          .LastAnswerCorrect = _answerIndex == AnswerIndex::Correct,
                          .LastAnswerScore = _lastAnswerScore,
                          .LastAnswerTimeLeftNormalized = _timerModule->TimeLeftNormalized()};
  // Stored only now, because PreviousState above still needed the old value, and before the
  // modules hear of it, so that State() already gives them the new one.
  _currentState = data;
  for (QuestionModule* module : Modules()) module->OnStateChange(data);
  OnQuestionStateChanged(data);
}

std::optional<BaseCategoryDataModel> GenericQuestionContainerBase::GetCategory(
    const QuestionDataModel& question) const {
  const BaseCategoryDataModel* category = CardStack::FindCategory(_categoriesData, question);
  return category ? std::optional(*category) : std::nullopt;
}

void GenericQuestionContainerBase::OfferToContinue() {
  _continueModule->SetOnClick({this, &GenericQuestionContainerBase::Continue});
}

void GenericQuestionContainerBase::OnAnswerButtonClick(int answerIndex) {
  services::GameSounds::StopQuestionTimerCountdown();
  // Runs for timeouts as well, with index 9 in place of a button's.
  GetQuestionsHelper::ReportAnswer(_questions.at(_currentQuestionIndex), answerIndex);
  _answerIndex = answerIndex;
  // The score is updated before the state changes, so the snapshot for AnswerSelected carries the
  // new total. A timeout isn't the correct index 0 and counts as wrong.
  _lastAnswerScore = _scoringModule->UpdateScore(answerIndex == AnswerIndex::Correct);
  SetState(AnswerSelected);
  OfferToContinue();
}

void GenericQuestionContainerBase::Continue(const QuestionDataModel* nextQuestion) {
  // Copied because the question is needed again once the card is hidden, when the caller's object
  // may be gone.
  std::optional<QuestionDataModel> next = nextQuestion ? std::optional(*nextQuestion) : std::nullopt;
  // Removes the handler during the transition, so another tap can't skip a question;
  // OfferToContinue sets it again.
  _continueModule->SetOnClick(nullptr);
  if (State() == AnswerSelected) SetState(AnswerCommitted);
  // The counter rises in either case, but the index follows only when the question comes from the
  // series. With 3 questions, a counter going from 2 to 3 leaves `next` empty unless the caller
  // gave one.
  if (++_questionCounter < int(_questions.size()) && !next) next = _questions[_currentQuestionIndex = _questionCounter];
  SetState(TransitionOut);
  // Relies on the snapshot that TransitionOut has just stored, with the raised counter in it;
  // asked earlier, the end condition would still see the old one.
  if (_endConditionModule->Ended(_currentState)) SetState(GameEnded);
  AnimateHideQuestion(false, {this, [this, next] { PlayNext(next); }});
}

void GenericQuestionContainerBase::PlayNext(const std::optional<QuestionDataModel>& next) {
  NextGameState(next, {this, [this] { SetState(TransitionIn); }},
                {this, &GenericQuestionContainerBase::OnFlipComplete});
}

void GenericQuestionContainerBase::OnFlipComplete() {
  // The end is checked again here, so the callback runs only after the card has been hidden, not
  // as soon as GameEnded is announced.
  if (!_endConditionModule->Ended(_currentState)) return SetState(Playing);
  _endCallback({_endConditionModule->EndState(_currentState)});
}

void GenericQuestionContainerBase::NextGameState(const std::optional<QuestionDataModel>& next, Action<> onFlipStart,
                                                 Action<> onFlipComplete) {
  // Stops an earlier transition, so that two routines never move the card together.
  StopRoutines();
  // `onFlipStart` isn't called here, so without a question there is no TransitionIn.
  if (!next) return onFlipComplete();
  StartRoutine(NextGameStateRoutine(*next, std::move(onFlipStart), std::move(onFlipComplete)));
}

Routine GenericQuestionContainerBase::NextGameStateRoutine(QuestionDataModel next, Action<> onFlipStart,
                                                           Action<> onFlipComplete) {
  // The buttons get their texts before the card waits for its picture, so they are ready when
  // TransitionIn animates them in.
  _answerModule->SetQuestion(next, {this, &GenericQuestionContainerBase::OnAnswerButtonClick});
  co_await _cardModule->NextGameStateRoutine(next, _currentQuestionIndex, GetCategory(next), onFlipStart,
                                             onFlipComplete);
}

void GenericQuestionContainerBase::AnimateHideQuestion(bool nextCategoryFromBehind, Action<> onHidden) {
  const BaseCategoryDataModel* category = nullptr;
  if (nextCategoryFromBehind && !IsLastQuestion()) {
    // The look ahead stops at the last question: with 3 questions and index 2 it takes 2, not 3.
    const QuestionDataModel& question = _questions.at(std::min(_currentQuestionIndex + 1, int(_questions.size()) - 1));
    category = &CardStack::CategoryOrFirst(_categoriesData, question, "Can't find category in _categoriesData");
  }
  _cardModule->AnimateHideQuestion(nextCategoryFromBehind, std::move(onHidden), category, IsLastQuestion());
}

const Register<GenericQuestionContainerBase> registered;

}  // namespace vexmo::questions
