#include "login/scenes/QuickSplash.h"

#include "engine/motion/Tween.h"
#include "engine/objects/Scenes.h"
#include "ui/overlays/LoadingIndicatorFullscreen.h"

namespace vexmo::login {

const RegisterComponent<QuickSplash> registered("QuickSplash");

Routine QuickSplash::LoadLoginScene() {
  Tween fade = Tween::Alpha(*_bg, 0, 0.2).OnComplete([] {
    ui::LoadingIndicatorFullscreen::Show(false, ui::LoadingTextPosition::Top);
  });
  const auto load = Scenes::LoadAdditively("LoginScene");
  load->mayActivate = false;
  while (!load->isDone && load->Progress() < 0.9f) co_await NextFrame();
  if (load->isDone) co_return;
  fade.Stop();
  if (Scenes::IsLoaded("BaseSplashScene")) Scenes::Unload("BaseSplashScene");
  load->mayActivate = true;
}

}  // namespace vexmo::login
