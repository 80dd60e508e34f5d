/*
 * Runs the steps of a start in a fixed order, from removing a loaded splash scene to setting the
 * frame rate.
 */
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

void SetUpProcess() {
  if (Scenes::IsLoaded("SplashScene")) Scenes::Unload("SplashScene");
  tracking::AttributionEventTracking::TrackAppOpen();
  Input::FitDragThreshold();
  services::VXLanguageHelper::SetDefaultLocale();
  ForceUpdateController::Instance()->Init();
  account::Neighbour<account::PrivacyCentre>().Init();
  // Allows just two rates: a stored 45 becomes 60, a stored 20 becomes 30, and without a setting
  // it is 60.
  Screen::SetFrameRate(Preferences::GetInt("FramerateSetting", 60) > 30 ? 60 : 30);
}

}  // namespace vexmo::login
