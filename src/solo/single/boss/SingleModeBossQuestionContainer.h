#pragma once

#include "party/round/PartyQuestionCountdown.h"
#include "questions/timer/TimerLabel.h"
#include "questions/timer/TimerSwitcher.h"
#include "questions/view/RoundSignController.h"
#include "solo/single/boss/SingleModeAnswerController.h"
#include "solo/single/boss/SingleModeParticipantsView.h"
#include "solo/single/level/LevelQuestionContainer.h"

namespace vexmo::solo {

// The race against a boss: the faster a correct answer, the more points. The questions follow each other by themselves.
class SingleModeBossQuestionContainer : public LevelQuestionContainer {
 public:
  Event<> OnRoundCompleted;  // when the last points have been counted

  void Init(SingleModeGameData& gameData, SingleModeParticipantsView& participants);
  void OnShown() override { StartRoutine(RunQuestionFlow()); }

  static constexpr auto Fields() {
    using C = SingleModeBossQuestionContainer;
    return ExtendFields<LevelQuestionContainer>(
        Field("countdown", &C::_countdown), Field("timerSwitcher", &C::_timerSwitcher),
        Field("timerLabel", &C::_timerLabel), Field("roundSign", &C::_roundSign),
        Field("markers", &C::_avatarAnswerController));
  }

 protected:
  using LevelQuestionContainer::Init;

  void OnSetAnswerLayout() override;
  void OnQuestionWillShow(int questionIndex) override;
  void OnAnswersShown(int questionIndex) override;
  void OnAnswerSelected(int answerIndex, int questionIndex, Action<> onConfirmed) override;
  void ShowTimer(bool show, bool animated) override;

 private:
  Routine RunQuestionFlow();
  void ShowAnswers();
  Routine ShowParticipantUpdateView(Action<> onConfirmed);

  Ref<party::PartyQuestionCountdown> _countdown;
  Ref<questions::TimerSwitcher> _timerSwitcher;
  Ref<questions::TimerLabel> _timerLabel;
  Ref<questions::RoundSignController> _roundSign;
  Ref<SingleModeAnswerController> _avatarAnswerController;
  Ref<SingleModeParticipantsView> _participantView;
};

}  // namespace vexmo::solo
