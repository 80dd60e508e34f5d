/*
 * Puts a category's icon into the badge and switches the badge's image on, in case it was hidden.
 */
#include "party/progress/PartyCategoryBadgeController.h"

namespace vexmo::party {

namespace {
const RegisterComponent<PartyCategoryBadgeController> registered("PartyCategoryBadgeController");
}

void PartyCategoryBadgeController::SetSprite(SpriteRef icon) {
  _badgeIcon->Object().SetActive(true);
  _badgeIcon->SetSprite(std::move(icon));
}

}  // namespace vexmo::party
