/*
 * Opens the help centre and the tracking prompt directly, in the language the centre uses now.
 */
#include "engine/data/Preferences.h"
#include "privacy/consent/IdfaOptInConfig.h"
#include "privacy/hub/ZephCenter.h"
#include "walks/Walk.h"

namespace vexmo::walks {

namespace {

using privacy::ZephCenter;

const Steps registered([](Walk& walk) {
  walk.Teach("open help", [](const Step&) { ZephCenter::HelpCenter().Open(services::CurrentCentreLanguage(), {}); });
  walk.Teach("open tracking-prompt", [](const Step&) {
    // Written before the prompt opens, so that the custom popup is already chosen by then.
    Preferences::SetInt("CoreIdfaOptInConfig_IdfaPopupType", int(privacy::IdfaPopupType::CustomPopup));
    ZephCenter::Tracking().Open(services::CurrentCentreLanguage(), {});
  });
});

}  // namespace

}  // namespace vexmo::walks
