#include "engine/objects/Component.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/Scenes.h"

namespace vexmo::login {

// Puts the picture that greets the player before everything else.
class BaseSplash : public Component {
 public:
  void Start() override { Scenes::LoadAdditively("SplashScene"); }
};

const Register<BaseSplash> registered;

}  // namespace vexmo::login
