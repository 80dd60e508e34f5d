/*
 * Fills the claim card: the event's picture comes from its menu configuration, while the action
 * button waits for the player's place.
 */
#include "shell/carousel/progression/VXEventCellClaim.h"

#include "engine/objects/ComponentClass.h"
#include "ui/widgets/RemotePicture.h"

namespace vexmo::shell {

void VXEventCellClaim::Init(const std::shared_ptr<events::EventData>& event) {
  // Runs with the position, since only that tells whether the button offers a reward or just the
  // results.
  const auto showAction = [this, event = event.get()](int position) {
    _actionText->SetTerm(event->PositionGivesReward(position) ? "party_reward_collect" : "star_streak_view_results");
    _action->SetActive(true);
  };
  ShowPlace(event, *_leaderboardPositionText, {this, showAction});
  const auto& menuLook = event->CustomData().StartNewGameCellConfig;
  ui::ShowRemotePicture(*_icon, menuLook ? menuLook->Icon : "", {.placeholder = "Pictures/gift", .saveToDisk = true});
}

const Register<VXEventCellClaim> registered;

}  // namespace vexmo::shell
