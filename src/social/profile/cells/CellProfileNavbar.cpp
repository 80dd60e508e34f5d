/*
 * Connects the two buttons of the navigation bar when the cell starts. One opens the settings and
 * the other the help centre in the current language, which is also tracked as shown.
 */
#include "social/profile/cells/CellProfileNavbar.h"

#include "privacy/hub/ZephCenter.h"
#include "social/settings/SettingsViewController.h"
#include "tracking/Tracking.h"
#include "ui/system/UISystem.h"

namespace vexmo::social {

void CellProfileNavbar::Start() {
  _settingsButton->OnClick.Add([] { ui::UISystem::Instance()->ShowFullScreen<SettingsViewController>(); });
  _helpButton->OnClick.Add({this, [] {
                              privacy::ZephCenter::HelpCenter().Open(services::CurrentCentreLanguage(), {});
                              tracking::Tracking::TrackGuiShown("HelpCenter");
                            }});
}

const Register<CellProfileNavbar> registered;

}  // namespace vexmo::social
