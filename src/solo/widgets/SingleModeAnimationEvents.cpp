#include "economy/claim/ClaimEventChestAnimationController.h"
#include "engine/objects/ComponentClass.h"

namespace vexmo::solo {

// Lets the clips of the chest and the lock play their sounds.
class SingleModeAnimationEvents : public Component {
 public:
  void PlaySound(const std::string& id) { economy::PlayBoxSound(id); }

  static constexpr auto Methods() { return MethodTable(Method("PlaySound", &SingleModeAnimationEvents::PlaySound)); }
};

const Register<SingleModeAnimationEvents> registered;

}  // namespace vexmo::solo
