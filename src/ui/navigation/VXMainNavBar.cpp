/*
 * Builds the bar at start and again each time the server's settings arrive, if there are any.
 */
#include "ui/navigation/VXMainNavBar.h"

#include "services/seams/ServerSettings.h"

namespace vexmo::ui {

void VXMainNavBar::Start() {
  if (auto* settings = services::Seam<services::ServerSettings>::Get())
    settings->OnReceived.Add({this, &VXMainNavBar::OnSettingsReceived});
  // Refresh also does for the first setup, as Reset has no buttons to hide yet.
  Refresh();
}

const Register<VXMainNavBar> registered;

}  // namespace vexmo::ui
