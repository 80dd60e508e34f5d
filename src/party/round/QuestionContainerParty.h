#pragma once

#include "party/round/PartyAvatarAnswerController.h"
#include "party/round/PartyTimer.h"
#include "party/round/RaceQuestionContainer.h"

namespace vexmo::party {

// The race of a party round against other players.
class QuestionContainerParty : public RaceQuestionContainer {
 public:
  void InitRound(std::shared_ptr<PartyEventData> event, PartyModeParticipantsView& participants);
  int GetVisualIndex(const std::string& text) const;  // the place of the first button with it, or -1

  static constexpr auto Fields() {
    using Q = QuestionContainerParty;
    return ExtendFields<RaceQuestionContainer>(
        Field("points", &Q::_partyTimer), Field("markers", &Q::_avatarAnswerController),
        Field("cardGradient", &Q::_categoryCardColor), Field("specialLeft", &Q::_specCatLeftColor),
        Field("specialRight", &Q::_specCatRightColor));
  }

 protected:
  void OnSetAnswerLayout() override;
  void Score(int answerIndex, float timeLeft) override;
  bool IsAhead() const override;
  bool LeaveIfEventIsOver() override;
  void OnDecided(bool) override;

  void ShowTimer(bool show, bool animated) override;
  float GetTimerDuration() const override;

 private:
  int GetIndexForText(const std::string& text) const;  // of the first such answer

  Ref<ui::UIGradient> _categoryCardColor;
  Colour _specCatLeftColor, _specCatRightColor;  // of a themed party's card; the others have their category's
  Ref<PartyTimer> _partyTimer;
  Ref<PartyAvatarAnswerController> _avatarAnswerController;
  std::shared_ptr<PartyEventData> _eventData;
};

}  // namespace vexmo::party
