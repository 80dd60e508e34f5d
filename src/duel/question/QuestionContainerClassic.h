#pragma once

#include "duel/question/QuestionViewModel.h"
#include "duel/turn/PendingPayToRetryData.h"
#include "questions/timer/TimerController.h"
#include "questions/view/QuestionContainerBase.h"
#include "questions/view/QuestionRatingComponent.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::duel {

// Puts the questions of a round one after the other, against the clock, and shows what the opponent answered.
class QuestionContainerClassic : public questions::QuestionContainerBase {
 public:
  Event<bool> OnWaitingForPicture;

  void InitRound(std::shared_ptr<const QuestionViewModel> model, const std::string& roomId, int roundIndex,
                 std::shared_ptr<questions::TextureDownloadData> categoryImage,
                 std::optional<PendingPayToRetryData> pending);
  void OnShown() override;

  float AnswerSeconds() const;  // as if the countdown had its usual length

  // The two ways on from a wrong answer that may be tried again.
  void OnPayToRetry();
  void ContinueToNextQuestion(Action<> onContinue);

  void OnDisable() override;

  static constexpr auto Fields() {
    using C = QuestionContainerClassic;
    return ExtendFields<QuestionContainerBase>(Field("timer", &C::_timer), Field("continue", &C::_continueButton),
                                               Field("rating", &C::_questionRating));
  }

 protected:
  void OnSetAnswerLayout() override;
  void OnShowOpponentAnswers(int selectedAnswerIndex) override;
  void OnQuestionWillShow(int) override { ShowTimer(true, true); }
  void OnAnswersShown(int questionIndex) override;
  void OnAnswerSelected(int answerIndex, int questionIndex, Action<> onConfirmed) override;
  void ShowCorrectAnswerAlternative(int selectedAnswerIndex) override;
  void SetLoadingTextureUIEnabled(bool enable, const std::string& text) override;

  void EnableContinueButton(bool enable) override { _continueButton->SetEnabled(enable); }
  void ShowContinueButton(Action<> onClick) override;
  void HideContinueButton(Action<> onComplete = {}) override;
  void SetContinueListener(Action<> listener) override;
  void CardButtonClick() override { _continueButton->Click(); }

  void ShowTimer(bool show, bool animated) override;
  void StartQuestionTimer() override;
  float GetTimerDuration() const override;
  void StopTimer() override;
  void OnTimeIsUp() override { OnAnswerButtonClick(questions::AnswerIndex::TimeOut); }
  void AddTimerListeners() override { _timer->OnTimeIsUp.Add({this, &QuestionContainerClassic::OnTimeIsUp}); }

 private:
  Routine ShowCategory();
  void ShowPendingAnswer();
  void NextQuestion();
  void PutQuestionAway(Action<> onHidden);
  void ShowAnswerStatistics();
  void FadeOutTimer() { ShowTimer(false, true); }
  void ResumeScreenReader();
  bool MayRetry(int answerIndex) const;

  Ref<questions::TimerController> _timer;
  Ref<ui::VXButton> _continueButton;
  Ref<questions::QuestionRatingComponent> _questionRating;

  std::shared_ptr<const QuestionViewModel> _viewModel;
  std::optional<PendingPayToRetryData> _pendingPayToRetry;
  DelayedCall _countdownSound;
  bool _isAnswered = false;  // perhaps while the answers were still coming in
  bool _hasPausedScreenReader = false;
};

}  // namespace vexmo::duel
