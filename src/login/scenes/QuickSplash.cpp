#include "login/scenes/QuickSplash.h"

#include "engine/objects/ComponentClass.h"
#include "engine/objects/Scenes.h"

namespace vexmo::login {

const RegisterComponent<QuickSplash> registered("QuickSplash");

void QuickSplash::Start() {
  Scenes::LoadAdditively("LoginScene");
  if (Scenes::IsLoaded("BaseSplashScene")) Scenes::Unload("BaseSplashScene");
}

}  // namespace vexmo::login
