#pragma once

#include "questions/answers/AnswerGroup.h"
#include "questions/cards/CardStack.h"

namespace vexmo::questions {

// Plays a round of questions as cards. A mode derives from it, puts its class on a view that uses the template
// "QuestionBoard" and sets {"card": "Card", "answers": "Answers"}. Then:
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
  virtual void Init(const std::string& roomId, int roundIndex, QuestionList questions, CategoryList categories,
                    bool alwaysDownload, int questionIndex = 0);
  virtual void OnShown() = 0;
  virtual bool IsLastQuestion() const { return _currentQuestionIndex + 1 == int(_questions.size()); }

  void Awake() override { AddTimerListeners(); }
  void OnDestroy() override { RemoveTimerListeners(); }

  static constexpr auto Fields() {
    return FieldTable(Field("card", &QuestionContainerBase::_card), Field("answers", &QuestionContainerBase::_answers));
  }

 protected:
  // What every mode says.
  virtual void OnSetAnswerLayout() = 0;  // _answers->SetQuestion(CurrentQuestion(), AnswerClick()) is the usual way
  virtual void OnShowOpponentAnswers(int selectedAnswerIndex) = 0;
  virtual void OnQuestionWillShow(int questionIndex) = 0;
  virtual void OnAnswersShown(int questionIndex) = 0;
  virtual void OnAnswerSelected(int answerIndex, int questionIndex, Action<> onConfirmed) = 0;

  // The card.
  virtual void ShowCategoryCard(Action<> onComplete = {}) { _card->ShowCategoryCard(std::move(onComplete)); }
  virtual void DoAnimation(const ClipRef& clip, Action<> onComplete = {});  // on the container's own object
  virtual void ShowNextQuestionWithFlip(Action<> onFlipStart, Action<> onFlipComplete);
  virtual Routine ShowNextQuestionRoutine(Action<> onFlipStart, Action<> onFlipComplete);
  virtual void SetQuestionCardLayout(const QuestionDataModel& question);
  virtual void SetImageQuestionTexture(const SpriteRef& picture) { _card->Back().SetPicture(picture); }
  virtual void SetLoadingTextureUIEnabled(bool enable, const std::string& text = {});
  virtual void CardButtonClick() {}
  void AnimateHideQuestion(bool animateNextCategoryFromBehind, Action<> onHidden);  // the answers leave with it

  // For modes with a continue button.
  virtual void EnableContinueButton([[maybe_unused]] bool enable) {}
  virtual void ShowContinueButton([[maybe_unused]] Action<> onClick) {}
  virtual void HideContinueButton([[maybe_unused]] Action<> onComplete = {}) {}
  virtual void SetContinueListener([[maybe_unused]] Action<> listener) {}

  // For modes with a timer.
  virtual void ShowTimer([[maybe_unused]] bool show, [[maybe_unused]] bool animated) {}
  virtual void StartQuestionTimer() {}
  virtual float GetTimerDuration() const { return 0; }
  virtual void StopTimer() {}
  virtual void OnTimeIsUp() {}
  virtual void AddTimerListeners() {}
  virtual void RemoveTimerListeners() {}

  // The answers.
  virtual void AnimateShowAnswers(int alternatives, Action<> onShown = {});
  virtual void OnAnswerButtonClick(int answerIndex);
  virtual QuestionAnswerButton* GetCorrectAnswerButton() const;
  virtual QuestionAnswerButton* GetAnswerButtonByAnswerIndex(int index) const { return _answers->ButtonOf(index); }
  virtual void ShowCorrectAnswerAlternative(int selectedAnswerIndex) { _answers->ShowResult(selectedAnswerIndex); }
  virtual void RevealResults(int selectedAnswerIndex);
  virtual void SetAnswerUIActive(bool active);
  virtual void SetAnswerUIInteraction(bool active) { _answers->SetInteraction(active); }
  void DisableAllButtons() { _answers->DisableAll(); }
  void AccessibilityReadAnswer(int answerIndex) const { _answers->SpeakResult(answerIndex); }

  const QuestionDataModel& CurrentQuestion() const { return _questions.at(_currentQuestionIndex); }
  Action<int> AnswerClick() { return {this, &QuestionContainerBase::OnAnswerButtonClick}; }

  Ref<CardStack> _card;
  Ref<AnswerGroup> _answers;

  QuestionList _questions;
  CategoryList _categoriesData;
  int _currentQuestionIndex = -1;
  int _roundIndex = 0;
  int _attemptsOnThisQuestion = 0;
  std::array<std::optional<int>, 4> _opponentAnswerIndex;
  std::shared_ptr<TextureDownloadData> _categoryImageTextureDownload;
};

}  // namespace vexmo::questions
