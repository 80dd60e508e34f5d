#include "social/profile/cells/CellProfileNavbar.h"

#include "privacy/hub/ZephCenter.h"
#include "social/settings/SettingsViewController.h"
#include "tracking/Tracking.h"
#include "ui/system/UISystem.h"

namespace vexmo::social {

const RegisterComponent<CellProfileNavbar> cellProfileNavbar("CellProfileNavbar");

void CellProfileNavbar::Start() {
  _settingsButton->OnClick.Add([] { ui::UISystem::Instance()->ShowFullScreen<SettingsViewController>(); });
  _helpButton->OnClick.Add({this, [] {
                              privacy::ZephCenter::HelpCenter().Open(services::CurrentCentreLanguage(), {});
                              tracking::Tracking::TrackGuiShown("HelpCenter");
                            }});
}

}  // namespace vexmo::social
