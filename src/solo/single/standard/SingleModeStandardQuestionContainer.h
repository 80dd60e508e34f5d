/*
 * Declares the question run of a standard level, built on the timed container. The base class
 * calls the protected overrides as a question is shown, timed and decided, and these read the
 * level's rules from the game data given to Init. The private methods handle the boosters and the
 * failed panel. The outcome leaves through OnRoundCompleted.
 */
#pragma once

#include "questions/view/TimedQuestionContainer.h"
#include "solo/single/SingleModeGameData.h"
#include "solo/widgets/QuestionFailedContainer.h"
#include "solo/widgets/SingleModeCorrectAnswerCounter.h"

namespace vexmo::solo {

// Every question must be answered correctly. A swap or a continue puts a spare question in the place of the present
// one.
class SingleModeStandardQuestionContainer : public questions::TimedQuestionContainer {
 public:
  Event<bool, bool, int> OnRoundCompleted;  // won; the continue by video was declined; the correct answers

  // Must come before OnShown and before the overrides are used, since they read the game data it
  // sets.
  void Init(SingleModeGameData& gameData, const SingleModeConfig& config);
  void OnShown() override;
  void Awake() override;

  static constexpr auto Fields() {
    using C = SingleModeStandardQuestionContainer;
    return ExtendFields<TimedQuestionContainer>(Field("counter", &C::_correctAnswerCounter),
                                                Field("swap", &C::_swapButton),
                                                Field("failed", &C::_failedQuestionContainer));
  }

 protected:
  using TimedQuestionContainer::Init;

  void OnDecided(bool isWon) override;
  void ShowCategoryOf(const questions::QuestionDataModel& question) override;
  bool LeaveIfEventIsOver() override;
  int Alternatives() const override;
  void OnAnswersShown(int questionIndex) override;
  void OnAnswerSelected(int answerIndex, int questionIndex, Action<> onConfirmed) override;
  float GetTimerDuration() const override;

 private:
  // It is asked when the answers appear and again by the button itself, because the event may end
  // in between.
  bool CanUseSwapButton() { return !_isSettled && IsSwapQuestionsAvailable() && !_gameData->IsOver(); }
  void OnSwapBoosterUsed(int paidPrice, int usedTimes);
  void ContinueBoosterUsed(int paidPrice, int usedTimes);
  void OfferContinueVideo();
  void ContinueVideoWatched();
  void Continue();
  void PlayAnotherQuestion();
  void GiveUpButtonClick(bool triedWatchedSecondChanceAd) {
    // All questions before the current one were answered correctly or replaced, so its index is
    // the number of correct answers: failing at index 3 reports 3.
    OnRoundCompleted(false, triedWatchedSecondChanceAd, _currentQuestionIndex);
  }

  Ref<SingleModeCorrectAnswerCounter> _correctAnswerCounter;
  Ref<BoosterButton> _swapButton;
  Ref<QuestionFailedContainer> _failedQuestionContainer;
  Ref<SingleModeGameData> _gameData;
};

}  // namespace vexmo::solo
