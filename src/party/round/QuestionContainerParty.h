#pragma once

#include "party/round/PartyAvatarAnswerController.h"
#include "party/round/PartyModeParticipantsView.h"
#include "party/round/PartyQuestionCountdown.h"
#include "party/round/PartyTimer.h"
#include "questions/view/QuestionContainerBase.h"
#include "questions/view/RoundSignController.h"

namespace vexmo::party {

// The questions of a party round, which follow each other without a tap: sign, card, countdown, answer, scores.
class QuestionContainerParty : public questions::QuestionContainerBase {
 public:
  Event<> OnRoundCompleted;  // when the last scores have been shown; the round was saved with its last answer

  void InitRound(std::shared_ptr<PartyEventData> event, PartyModeParticipantsView& participants);
  void OnShown() override { StartRoutine(RunQuestionFlow()); }

  static constexpr auto Fields() {
    using Q = QuestionContainerParty;
    return ExtendFields<QuestionContainerBase>(Field("timer", &Q::_timerController), Field("points", &Q::_partyTimer),
                                               Field("countdown", &Q::_countdown), Field("roundSign", &Q::_roundSign),
                                               Field("markers", &Q::_avatarAnswerController));
  }

 protected:
  void OnSetAnswerLayout() override;
  void OnShowOpponentAnswers(int) override {}
  void OnQuestionWillShow(int questionIndex) override;
  void OnAnswersShown(int questionIndex) override;
  void OnAnswerSelected(int answerIndex, int questionIndex, Action<> onConfirmed) override;

  void ShowTimer(bool show, bool animated) override;
  void StartQuestionTimer() override;
  float GetTimerDuration() const override;
  void StopTimer() override { _timerController->StopTimer(); }
  void OnTimeIsUp() override { OnAnswerButtonClick(PartyAnswerData::TimedOut); }
  void AddTimerListeners() override;

 private:
  Routine RunQuestionFlow();
  void StartPartyCountdown();
  void ShowAnswers(bool endedEarly);
  void TrackAnswer(int answerIndex) const;
  void CompleteRound();
  Routine ShowParticipantUpdateView(Action<> onConfirmed);

  Ref<questions::TimerController> _timerController;
  Ref<PartyTimer> _partyTimer;
  Ref<PartyQuestionCountdown> _countdown;
  Ref<questions::RoundSignController> _roundSign;
  Ref<PartyAvatarAnswerController> _avatarAnswerController;

  Ref<PartyModeParticipantsView> _participantView;
  std::shared_ptr<PartyEventData> _eventData;
  bool _isAnswered = false;
};

}  // namespace vexmo::party
