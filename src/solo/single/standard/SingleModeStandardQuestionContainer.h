#pragma once

#include "economy/shop/ShopPopupToggledMessage.h"
#include "solo/single/level/LevelQuestionContainer.h"
#include "solo/widgets/QuestionFailedContainer.h"
#include "solo/widgets/SingleModeCorrectAnswerCounter.h"

namespace vexmo::solo {

// Every question must be answered correctly. A swap or a continue puts a spare question in the place of the present
// one.
class SingleModeStandardQuestionContainer : public LevelQuestionContainer {
 public:
  Event<bool, bool, int> OnRoundCompleted;  // won; the continue by video was declined; the correct answers

  void Init(SingleModeGameData& gameData, const SingleModeConfig& config);
  void OnShown() override;
  void Awake() override;

  static constexpr auto Fields() {
    using C = SingleModeStandardQuestionContainer;
    return ExtendFields<LevelQuestionContainer>(
        Field("continue", &C::_continueButton), Field("counter", &C::_correctAnswerCounter),
        Field("swap", &C::_swapButton), Field("failed", &C::_failedQuestionContainer));
  }

 protected:
  using LevelQuestionContainer::Init;

  void OnSetAnswerLayout() override { _answers->SetQuestion(CurrentQuestion(), AnswerClick(), AnswersShown()); }
  void SetAnswerUIActive(bool active) override;
  void OnQuestionWillShow(int) override { ShowTimer(true, true); }
  void OnAnswersShown(int questionIndex) override;
  void OnAnswerSelected(int answerIndex, int questionIndex, Action<> onConfirmed) override;

  void EnableContinueButton(bool enable) override { _continueButton->IsInteractable = enable; }
  void ShowContinueButton(Action<> onClick) override;
  void HideContinueButton(Action<> onComplete = {}) override;
  void CardButtonClick() override { _continueButton->Click(); }

  void ShowTimer(bool show, bool animated) override;
  float GetTimerDuration() const override;

 private:
  void NextQuestion();
  int AnswersShown() const;

  bool IsEventOver() const;
  bool IsSwapQuestionsAvailable() const { return _swapQuestionIndex < int(_gameData->Questions->size()); }
  bool CanUseSwapButton() { return !_isSettled && IsSwapQuestionsAvailable() && !IsEventOver(); }
  bool CanContinue();
  void OnSwapBoosterUsed(int paidPrice, int usedTimes);
  void ContinueBoosterUsed(int paidPrice, int usedTimes);
  void OfferContinueVideo();
  void ContinueVideoWatched();
  void Continue();
  void ReplaceQuestion();
  void GiveUpButtonClick(bool triedWatchedSecondChanceAd) {
    OnRoundCompleted(false, triedWatchedSecondChanceAd, _currentQuestionIndex);
  }
  void OnShopPopupToggled(const economy::ShopPopupToggledMessage& message);

  Ref<ui::VXButton> _continueButton;
  Ref<SingleModeCorrectAnswerCounter> _correctAnswerCounter;
  Ref<BoosterButton> _swapButton;
  Ref<QuestionFailedContainer> _failedQuestionContainer;

  int _swapQuestionIndex = 0;  // of the next spare among the fetched questions
  bool _isShopOpen = false;
};

}  // namespace vexmo::solo
