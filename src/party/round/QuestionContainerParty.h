#pragma once

#include "party/round/PartyAvatarAnswerController.h"
#include "party/round/PartyModeParticipantsView.h"
#include "party/round/PartyQuestionCountdown.h"
#include "party/round/PartyTimer.h"
#include "party/round/TimedQuestionContainer.h"
#include "questions/view/RoundSignController.h"

namespace vexmo::party {

// The questions of a party round, which follow each other without a tap: sign, card, countdown, answer, scores.
class QuestionContainerParty : public TimedQuestionContainer {
 public:
  Event<> OnRoundCompleted;  // when the last scores have been shown; the round was saved with its last answer

  void InitRound(std::shared_ptr<PartyEventData> event, PartyModeParticipantsView& participants);
  int GetVisualIndex(const std::string& text) const;  // the place of the first button with it, or -1
  void OnShown() override { StartRoutine(RunQuestionFlow()); }

  static constexpr auto Fields() {
    using Q = QuestionContainerParty;
    return ExtendFields<TimedQuestionContainer>(
        Field("points", &Q::_partyTimer), Field("countdown", &Q::_countdown), Field("roundSign", &Q::_roundSign),
        Field("markers", &Q::_avatarAnswerController), Field("cardGradient", &Q::_categoryCardColor),
        Field("specialLeft", &Q::_specCatLeftColor), Field("specialRight", &Q::_specCatRightColor));
  }

 protected:
  void OnSetAnswerLayout() override;
  void OnQuestionWillShow(int questionIndex) override;
  void OnAnswerSelected(int answerIndex, int questionIndex, Action<> onConfirmed) override;

  void ShowTimer(bool show, bool animated) override;
  float GetTimerDuration() const override;

 private:
  Routine RunQuestionFlow();
  int GetIndexForText(const std::string& text) const;  // of the first such answer
  void ShowAnswers(bool endedEarly);
  void CompleteRound();
  Routine ShowParticipantUpdateView(Action<> onConfirmed);

  Ref<ui::UIGradient> _categoryCardColor;
  Colour _specCatLeftColor, _specCatRightColor;  // of a themed party's card; the others have their category's
  Ref<PartyTimer> _partyTimer;
  Ref<PartyQuestionCountdown> _countdown;
  Ref<questions::RoundSignController> _roundSign;
  Ref<PartyAvatarAnswerController> _avatarAnswerController;

  Ref<PartyModeParticipantsView> _participantView;
  std::shared_ptr<PartyEventData> _eventData;
};

}  // namespace vexmo::party
