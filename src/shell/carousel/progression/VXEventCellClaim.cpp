#include "shell/carousel/progression/VXEventCellClaim.h"

#include "shell/carousel/progression/VXEventProgression.h"
#include "ui/widgets/RemotePicture.h"

namespace vexmo::shell {

const RegisterComponent<VXEventCellClaim> eventCellClaim("VXEventCellClaim");

void VXEventCellClaim::Init(const events::EventData& event) {
  _leaderboardPositionText->Content = PlaceIn(event);
  const auto& menuLook = event.CustomData().StartNewGameCellConfig;
  ui::ShowRemotePicture(*_icon, menuLook ? menuLook->Icon : "", {.placeholder = "Pictures/gift", .saveToDisk = true});
}

}  // namespace vexmo::shell
