#pragma once

#include "questions/answers/AnswerGroup.h"
#include "questions/cards/CardStack.h"
#include "questions/timer/TimerController.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::questions {

// Plays a round of questions as cards. A mode derives from it, puts its class on a view that uses the template
// "QuestionBoard" and sets {"card": "Card", "answers": "Answers", "timer": "Timer", "continue": "Continue"}. Then:
//
//   Init, OnShown               the mode shows the category card and a way to go on
//   ShowNextQuestionWithFlip    as the flip starts it calls AnimateShowAnswers, and after that starts its timer
//   OnAnswerButtonClick         a tap or the time-out; the result shows, and the mode gets OnAnswerSelected
//   AnimateHideQuestion         when the player goes on; unless it was the last question, the next flip follows
class QuestionContainerBase : public Component {
 public:
  Event<int, int, int> OnPreAnswer;  // answer, question, attempts: before anything is revealed
  Event<int, int> OnAnswer;          // answer, question: when the mode confirms it

  // The first flip shows the question at `questionIndex`.
  void Init(const std::string& roomId, int roundIndex, QuestionList questions, CategoryList categories,
            bool alwaysDownload, int questionIndex = 0);
  virtual void OnShown() = 0;
  virtual bool IsLastQuestion() const { return _currentQuestionIndex + 1 == int(_questions.size()); }

  void Awake() override { _timer->OnTimeIsUp.Add({this, &QuestionContainerBase::OnTimeIsUp}); }
  void OnDisable() override { StopTimer(); }

  static constexpr auto Fields() {
    using C = QuestionContainerBase;
    return FieldTable(Field("card", &C::_card), Field("answers", &C::_answers), Field("timer", &C::_timer),
                      Optional("continue", &C::_continueButton));
  }

 protected:
  // What every mode says.
  virtual void OnSetAnswerLayout() = 0;  // _answers->SetQuestion(CurrentQuestion(), AnswerClick()) is the usual way
  virtual void OnShowOpponentAnswers(int selectedAnswerIndex) = 0;
  virtual void OnAnswerSelected(int answerIndex, int questionIndex, Action<> onConfirmed) = 0;
  virtual void OnQuestionWillShow([[maybe_unused]] int questionIndex) { ShowTimer(true, true); }
  virtual void OnAnswersShown(int questionIndex);
  // Asked before a question that something was given for. Its event may have ended since; then the mode leaves, and its
  // view pays the fee back.
  virtual bool LeaveIfEventIsOver() { return false; }

  // The card.
  void ShowCategoryCard(Action<> onComplete = {}) { _card->ShowCategoryCard(std::move(onComplete)); }
  void DoAnimation(const ClipRef& clip, Action<> onComplete = {});  // on the container's own object
  void ShowNextQuestionWithFlip(Action<> onFlipStart, Action<> onFlipComplete);
  Routine ShowNextQuestionRoutine(Action<> onFlipStart, Action<> onFlipComplete);
  void SetQuestionCardLayout(const QuestionDataModel& question);
  void SetImageQuestionTexture(const SpriteRef& picture) { _card->Back().SetPicture(picture); }
  virtual void SetLoadingTextureUIEnabled(bool enable, const std::string& text = {});
  void AnimateHideQuestion(bool animateNextCategoryFromBehind, Action<> onHidden);  // the answers leave with it

  // The continue button. It listens only once it stands: the second tap of a double one is lost.
  void EnableContinueButton(bool enable);
  void ShowContinueButton(Action<> onClick);
  void SetContinueListener(Action<> listener);
  virtual void HideContinueButton(Action<> onComplete = {});
  virtual void CardButtonClick();  // a tap on the card counts as one on the button

  // The timer.
  virtual void ShowTimer(bool show, bool animated);
  virtual void StartQuestionTimer();
  virtual float GetTimerDuration() const { return UsualSeconds; }
  void StopTimer();
  void OnTimeIsUp() { OnAnswerButtonClick(AnswerIndex::TimeOut); }

  // The answers.
  void AnimateShowAnswers(int alternatives, Action<> onShown = {});
  virtual void OnAnswerButtonClick(int answerIndex);
  QuestionAnswerButton* GetCorrectAnswerButton() const { return GetAnswerButtonByAnswerIndex(AnswerIndex::Correct); }
  QuestionAnswerButton* GetAnswerButtonByAnswerIndex(int index) const { return _answers->ButtonOf(index); }
  virtual void ShowCorrectAnswerAlternative(int selectedAnswerIndex) { _answers->ShowResult(selectedAnswerIndex); }
  void RevealResults(int selectedAnswerIndex);
  void SetAnswerUIActive(bool active);
  void SetAnswerUIInteraction(bool active) { _answers->SetInteraction(active); }
  void DisableAllButtons() { _answers->DisableAll(); }
  void AccessibilityReadAnswer(int answerIndex) const { _answers->SpeakResult(answerIndex); }

  const QuestionDataModel& CurrentQuestion() const { return _questions.at(_currentQuestionIndex); }
  Action<int> AnswerClick() { return {this, &QuestionContainerBase::OnAnswerButtonClick}; }

  static constexpr float UsualSeconds = 20;  // also the length of the countdown's sound

  Ref<CardStack> _card;
  Ref<AnswerGroup> _answers;
  Ref<TimerController> _timer;
  Ref<ui::VXButton> _continueButton;

  QuestionList _questions;
  CategoryList _categoriesData;
  int _currentQuestionIndex = -1;
  int _roundIndex = 0;
  int _attemptsOnThisQuestion = 0;
  bool _isSettled = false;  // the question is answered, perhaps while the answers were still coming in, or swapped
  std::array<std::optional<int>, 4> _opponentAnswerIndex;
  std::shared_ptr<TextureDownloadData> _categoryImageTextureDownload;

 private:
  DelayedCall _countdownSound;
};

}  // namespace vexmo::questions
