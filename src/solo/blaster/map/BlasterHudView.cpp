/*
 * Starts play as the base view does while a free retry is left, and otherwise opens the energy
 * popup with the controller's status update.
 */
#include "solo/blaster/map/BlasterHudView.h"

#include "solo/blaster/BlasterModeService.h"

namespace vexmo::solo {

const RegisterComponent<BlasterHudView> blasterHudView("BlasterHudView");

void BlasterHudView::OnPlay() {
  auto& service = BlasterModeService::Instance();
  if (service.GetCurrentFreeRetries() > 0) return HudView::OnPlay();
  service.ShowEnergyPopup({_controller.Get(), &HudController::UpdateRetriesStatus});
}

}  // namespace vexmo::solo
