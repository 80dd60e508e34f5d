#include "login/scenes/BaseSplash.h"

#include "engine/objects/ComponentClass.h"
#include "engine/objects/Scenes.h"

namespace vexmo::login {

const RegisterComponent<BaseSplash> registered("BaseSplash");

void BaseSplash::Start() { Scenes::LoadAdditively("SplashScene"); }

}  // namespace vexmo::login
