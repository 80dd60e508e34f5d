#include "engine/objects/Component.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/Scenes.h"

namespace vexmo::login {

// Loads the login scene behind the splash screen's picture.
class QuickSplash : public Component {
 public:
  void Start() override {
    Scenes::LoadAdditively("LoginScene");
    if (Scenes::IsLoaded("BaseSplashScene")) Scenes::Unload("BaseSplashScene");
  }
};

const Register<QuickSplash> registered;

}  // namespace vexmo::login
