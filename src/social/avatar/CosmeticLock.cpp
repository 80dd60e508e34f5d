/*
 * Turns requirements into a badge: locked while any is unmet, unlocked if there are some, none is
 * an UnlockManager condition and a sprite exists for it, and hidden otherwise.
 */
#include "social/avatar/CosmeticLock.h"

namespace vexmo::social {

void CosmeticLock::UpdateLock(const std::vector<Requirement>& requirements) {
  if (!Requirement::MeetRequirements(requirements))
    SetSprite(_lockedSprite);
  else if (_unlockedSprite && !requirements.empty() &&
           !Requirement::HasRequirement(requirements, Condition::UnlockManager))
    SetSprite(_unlockedSprite);
  else
    _image->Object().SetActive(false);
}

void CosmeticLock::SetSprite(SpriteRef sprite) {
  _image->Object().SetActive(true);
  _image->SetSprite(std::move(sprite));
}

const Register<CosmeticLock> registered;

}  // namespace vexmo::social
