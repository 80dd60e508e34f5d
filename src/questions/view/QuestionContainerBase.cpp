/*
 * Takes the player through a round's questions, one card at a time. Init stores the questions and
 * starts their downloads; ShowNextQuestionWithFlip then moves the index on, waits for the picture,
 * lays out the card and flips it. OnAnswersShown starts the timer, and OnAnswerButtonClick stops
 * it, reveals the result and hands OnAnswerSelected a confirm action that leads to OnAnswer.
 * _currentQuestionIndex and _isSettled tie these steps together, so Init has to come before the
 * first question.
 */
#include "questions/view/QuestionContainerBase.h"

#include "economy/rewards/EntryFee.h"
#include "platform/ScreenReader.h"
#include "platform/ScreenReaderElement.h"
#include "questions/PlayClip.h"
#include "questions/fetching/GetQuestionsHelper.h"
#include "services/audio/GameSounds.h"

namespace vexmo::questions {

using services::GameSounds;

void QuestionContainerBase::Init(const std::string& roomId, int roundIndex, QuestionList questions,
                                 CategoryList categories, bool alwaysDownload, int questionIndex) {
  _roundIndex = roundIndex;
  _questions = std::move(questions);
  _categoriesData = std::move(categories);
  _attemptsOnThisQuestion = 0;
  // One before the question to show, because ShowNextQuestionRoutine adds 1 first: a questionIndex
  // of 0 is kept as -1.
  _currentQuestionIndex = questionIndex - 1;
  _opponentAnswerIndex = {};

  EnableContinueButton(true);
  _card->Clear();
  _card->SetTapAction({this, &QuestionContainerBase::CardButtonClick});
  _card->Downloads().TryDownloadAllImageQuestionsForRound(_questions, roomId, roundIndex, alwaysDownload);
  SetAnswerUIActive(false);
}

void QuestionContainerBase::DoAnimation(const ClipRef& clip, Action<> onComplete) {
  auto* player = GetComponent<ClipPlayer>();
  StartRoutine(PlayClip(player ? player : &Object().AddComponent<ClipPlayer>(), clip, std::move(onComplete)));
}

void QuestionContainerBase::ShowNextQuestionWithFlip(Action<> onFlipStart, Action<> onFlipComplete) {
  StartRoutine(ShowNextQuestionRoutine(std::move(onFlipStart), std::move(onFlipComplete)));
}

Routine QuestionContainerBase::ShowNextQuestionRoutine(Action<> onFlipStart, Action<> onFlipComplete) {
  // Checked before the index moves, so leaving here doesn't skip a question.
  if (economy::EntryFee::IsOpen() && LeaveIfEventIsOver()) co_return;
  OnQuestionWillShow(++_currentQuestionIndex);
  const QuestionDataModel question = CurrentQuestion();
  const Action<bool, const std::string&> showWaiting(this, &QuestionContainerBase::SetLoadingTextureUIEnabled);
  // The routine can rest here for many frames with the index already moved on; the new question is
  // laid out only afterwards.
  co_await _card->WaitForPicture(question.IsImageQuestion(), _currentQuestionIndex, showWaiting);

  // Cleared for the new question; left true from the last answer, it would keep OnAnswersShown
  // from starting the timer.
  _isSettled = false;
  const BaseCategoryDataModel* own = CardStack::FindCategory(_categoriesData, question);
  // A question whose category isn't found gets the first one's header, so the category list must
  // not be empty.
  _card->ShowHeader(own ? *own : _categoriesData.at(0));
  _card->ResetQuestionCardTransform();
  SetQuestionCardLayout(question);
  OnSetAnswerLayout();
  economy::EntryFee::Keep();
  _card->Flip(std::move(onFlipStart), std::move(onFlipComplete));
}

void QuestionContainerBase::SetQuestionCardLayout(const QuestionDataModel& question) {
  _card->Back().SetQuestion(question);
  if (question.IsImageQuestion())
    SetImageQuestionTexture(_card->Downloads().GetTextureForQuestionIndex(_currentQuestionIndex));
}

void QuestionContainerBase::SetLoadingTextureUIEnabled(bool enable, const std::string& text) {
  _card->SetLoadingText(enable, text);
  EnableContinueButton(!enable);
}

void QuestionContainerBase::AnimateHideQuestion(bool animateNextCategoryFromBehind, Action<> onHidden) {
  const BaseCategoryDataModel* next = nullptr;
  if (animateNextCategoryFromBehind && !IsLastQuestion()) {
    // Held to the last question: with 5 questions and index 4, the sum 5 becomes 4 and at()
    // doesn't throw.
    const QuestionDataModel& question = _questions.at(std::min(_currentQuestionIndex + 1, int(_questions.size()) - 1));
    next = &CardStack::CategoryOrFirst(_categoriesData, question, "[QS] Can't find category in _categoriesData");
  }
  ShowTimer(false, true);
  _answers->AnimateOut();
  _card->HideQuestion(next, std::move(onHidden));
}

// ---- the continue button

void QuestionContainerBase::EnableContinueButton(bool enable) {
  if (_continueButton) _continueButton->SetEnabled(enable);
}

void QuestionContainerBase::ShowContinueButton(Action<> onClick) {
  GameSounds::PlayQuestionContinueButtonAnimateIn();
  // The new listener is added only in Show's callback, so until then a click, or a tap on the
  // card, sets nothing off.
  _continueButton->OnClick.Clear();
  _continueButton->Show({this, [this, onClick] {
                           SetContinueListener(onClick);
                           if (auto* spoken =
                                   _continueButton->Object().GetComponentInChildren<platform::ScreenReaderElement>())
                             platform::ScreenReader::Get().Focus(*spoken);
                         }});
}

void QuestionContainerBase::SetContinueListener(Action<> listener) {
  _continueButton->OnClick.Clear();
  _continueButton->OnClick.Add({this, [this, listener] {
                                  // Hidden before the listener runs, so a listener that shows the
                                  // button again has the last word.
                                  HideContinueButton();
                                  listener();
                                }});
}

void QuestionContainerBase::HideContinueButton(Action<> onComplete) {
  GameSounds::PlayQuestionContinueButtonAnimateOut();
  _continueButton->Hide(std::move(onComplete));
}

void QuestionContainerBase::CardButtonClick() {
  if (_continueButton) _continueButton->Click();
}

// ---- the timer

void QuestionContainerBase::ShowTimer(bool show, bool animated) {
  _timer->SetActive(show, animated);
  if (show) _timer->UpdateTimer(1);  // an answer that comes before it starts has all the time left
}

void QuestionContainerBase::StartQuestionTimer() {
  const float seconds = GetTimerDuration();
  // The sound is due when UsualSeconds are left: a timer 5 seconds longer than that waits 5
  // seconds.
  _countdownSound = CallAfter(seconds - UsualSeconds, [] { GameSounds::PlayQuestionTimerCountdown(); });
  _timer->StartTimer(seconds);
}

void QuestionContainerBase::StopTimer() {
  if (_timer && _timer->IsRunning()) _timer->StopTimer();
  // Cancelled even when the timer isn't running, so a sound still pending can't play later.
  _countdownSound.Cancel();
}

// ---- the answers

void QuestionContainerBase::OnAnswersShown(int) {
  // An answer tapped while the buttons are still coming in has settled the question, and no timer
  // may start after it.
  if (!_isSettled) StartQuestionTimer();
}

void QuestionContainerBase::AnimateShowAnswers(int alternatives, Action<> onShown) {
  SetAnswerUIActive(true);
  _answers->AnimateIn(alternatives, std::move(onShown));
}

void QuestionContainerBase::OnAnswerButtonClick(int answerIndex) {
  _isSettled = true;
  DisableAllButtons();
  GameSounds::StopQuestionTimerCountdown();
  GetQuestionsHelper::ReportAnswer(CurrentQuestion(), answerIndex);
  OnPreAnswer(answerIndex, _currentQuestionIndex, _attemptsOnThisQuestion);
  StopTimer();
  RevealResults(answerIndex);
  // The answer is fixed at the tap, but the question index is read when confirm runs, so it must
  // not move on before then.
  const auto confirm = [this, answerIndex] {
    GameSounds::StopQuestionTimerCountdown();
    OnAnswer(answerIndex, _currentQuestionIndex);
  };
  OnAnswerSelected(answerIndex, _currentQuestionIndex, {this, confirm});
}

void QuestionContainerBase::RevealResults(int selectedAnswerIndex) {
  ShowCorrectAnswerAlternative(selectedAnswerIndex);
  OnShowOpponentAnswers(selectedAnswerIndex);
  AccessibilityReadAnswer(selectedAnswerIndex);
}

void QuestionContainerBase::SetAnswerUIActive(bool active) {
  _answers->SetButtonsActive(active);
  SetAnswerUIInteraction(active);
}

}  // namespace vexmo::questions
