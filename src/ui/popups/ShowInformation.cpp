#include "ui/popups/ShowInformation.h"

#include "ui/popups/GenericPopupData.h"
#include "ui/system/UISystem.h"

namespace vexmo::ui {

void ShowInformation(const std::string& header, const std::string& body, const std::string& picture) {
  if (auto* system = UISystem::Instance())
    system->ShowPopup(std::make_shared<GenericPopupData>()->SetInformation(header, body)->SetPicture(picture));
}

}  // namespace vexmo::ui
