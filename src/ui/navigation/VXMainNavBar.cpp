#include "ui/navigation/VXMainNavBar.h"

#include "services/seams/ServerSettings.h"

namespace vexmo::ui {

const RegisterComponent<VXMainNavBar> vxMainNavBar("VXMainNavBar");

void VXMainNavBar::Start() {
  if (auto* settings = services::Seam<services::ServerSettings>::Get())
    settings->OnReceived.Add({this, &VXMainNavBar::OnSettingsReceived});
  Refresh();
}

}  // namespace vexmo::ui
