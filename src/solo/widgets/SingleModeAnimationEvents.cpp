#include "solo/widgets/SingleModeAnimationEvents.h"

#include "economy/claim/ClaimEventChestAnimationController.h"

namespace vexmo::solo {

const RegisterComponent<SingleModeAnimationEvents> animationEvents("SingleModeAnimationEvents");

void SingleModeAnimationEvents::PlaySound(const std::string& id) { economy::PlayBoxSound(id); }

}  // namespace vexmo::solo
