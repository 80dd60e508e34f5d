#pragma once

#include "party/round/PartyModeParticipantController.h"
#include "solo/widgets/BossIcon.h"

namespace vexmo::solo {

// The column of the boss or of the player: a party's, which may show a boss in place of a face.
class SingleModeParticipantController : public party::PartyModeParticipantController {
 public:
  void InitAsBoss(const std::string& nameTerm, int bossId, int maxScore);

  static constexpr auto Fields() {
    return ExtendFields<PartyModeParticipantController>(Optional("boss", &SingleModeParticipantController::_bossIcon));
  }

 protected:
  void ShowAnswerColour(bool) override {}  // the ring tells it; the bars are the boss's and the player's own

 private:
  Ref<BossIcon> _bossIcon;
};

}  // namespace vexmo::solo
