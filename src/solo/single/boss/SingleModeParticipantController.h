#pragma once

#include "party/round/PartyModeParticipantController.h"
#include "solo/widgets/BossIcon.h"

namespace vexmo::solo {

// The column of the boss or of the player: a party's, which also makes room for the question.
class SingleModeParticipantController : public party::PartyModeParticipantController {
 public:
  void InitAsBoss(const std::string& nameTerm, int bossId, int maxScore);
  void SetQuestionActiveMode(bool active);

  static constexpr auto Fields() {
    return ExtendFields<PartyModeParticipantController>(Optional("boss", &SingleModeParticipantController::_bossIcon));
  }

 private:
  Ref<BossIcon> _bossIcon;
};

}  // namespace vexmo::solo
