/*
 * Shows the icon it is given, and switches the icon's object on for it.
 */
#include "party/spare/PartyCategoryBadgeController.h"

namespace vexmo::party {

void PartyCategoryBadgeController::SetSprite(SpriteRef icon) {
  _badgeIcon->Object().SetActive(true);
  _badgeIcon->SetSprite(std::move(icon));
}

const Register<PartyCategoryBadgeController> registered;

}  // namespace vexmo::party
