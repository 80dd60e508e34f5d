#include "social/profile/cells/CellProfileNavbar.h"

#include "privacy/hub/ZephCenter.h"
#include "tracking/Tracking.h"

namespace vexmo::social {

const RegisterComponent<CellProfileNavbar> cellProfileNavbar("CellProfileNavbar");

void CellProfileNavbar::Start() {
  _helpButton->OnClick.Add({this, [] {
                              privacy::ZephCenter::HelpCenter().Open(
                                  services::ToZephCenterLanguage(services::VXLanguageHelper::GetCurrentLanguage()), {});
                              tracking::Tracking::TrackGuiShown("HelpCenter");
                            }});
}

}  // namespace vexmo::social
