#pragma once

#include "duel/question/QuestionViewModel.h"
#include "duel/turn/PendingPayToRetryData.h"
#include "questions/view/QuestionContainerBase.h"
#include "questions/view/QuestionRatingComponent.h"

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
    return ExtendFields<QuestionContainerBase>(Field("rating", &C::_questionRating));
  }

 protected:
  void OnSetAnswerLayout() override;
  void OnShowOpponentAnswers(int selectedAnswerIndex) override;
  void OnAnswerSelected(int answerIndex, int questionIndex, Action<> onConfirmed) override;
  void ShowCorrectAnswerAlternative(int selectedAnswerIndex) override;
  void SetLoadingTextureUIEnabled(bool enable, const std::string& text) override;
  void HideContinueButton(Action<> onComplete = {}) override;
  float GetTimerDuration() const override;

 private:
  Routine ShowCategory();
  void ShowPendingAnswer();
  void NextQuestion();
  void PutQuestionAway(Action<> onHidden);
  void ShowAnswerStatistics();
  void FadeOutTimer() { ShowTimer(false, true); }
  void ResumeScreenReader();
  bool MayRetry(int answerIndex) const;

  Ref<questions::QuestionRatingComponent> _questionRating;

  std::shared_ptr<const QuestionViewModel> _viewModel;
  std::optional<PendingPayToRetryData> _pendingPayToRetry;
  bool _hasPausedScreenReader = false;
};

}  // namespace vexmo::duel
