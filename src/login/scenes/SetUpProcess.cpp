#include "login/scenes/SetUpProcess.h"

#include "account/seams/PrivacyCentre.h"
#include "engine/data/Preferences.h"
#include "engine/input/Input.h"
#include "engine/objects/Scenes.h"
#include "engine/screen/Screen.h"
#include "login/screens/ForceUpdateController.h"
#include "services/language/VXLanguageHelper.h"
#include "tracking/AttributionEventTracking.h"

namespace vexmo::login {

namespace {

// A finger covers more pixels on a finer screen.
void ScaleDragThreshold() {
  const int threshold = Input::DragThreshold();
  const float scaled = static_cast<float>(threshold) * Screen::Dpi() / 160;
  if (std::isfinite(scaled)) Input::SetDragThreshold(std::max(threshold, static_cast<int>(scaled)));
}

}  // namespace

void SetUpProcess() {
  if (Scenes::IsLoaded("SplashScene")) Scenes::Unload("SplashScene");
  tracking::AttributionEventTracking::TrackAppOpen();
  ScaleDragThreshold();
  services::VXLanguageHelper::SetDefaultLocale();
  ForceUpdateController::Instance()->Init();
  account::Neighbour<account::PrivacyCentre>().Init();
  Screen::SetFrameRate(Preferences::GetInt("FramerateSetting", 60) > 30 ? 60 : 30);
}

}  // namespace vexmo::login
