#include "ui/popups/ShowInformation.h"

#include "ui/notifications/INotificationView.h"
#include "ui/popups/GenericPopupData.h"
#include "ui/system/UISystem.h"

namespace vexmo::ui {

void ShowInformation(const std::string& header, const std::string& body, const std::string& picture) {
  if (auto* system = UISystem::Instance())
    system->ShowPopup(std::make_shared<GenericPopupData>()->SetInformation(header, body)->SetPicture(picture));
}

void ShowNotice(const std::string& text, bool isOneLine) {
  const auto notice = std::make_shared<NotificationViewModel>();
  notice->text = text;
  notice->oneliner = isOneLine;
  if (auto* system = UISystem::Instance()) system->ShowNotification(notice);
}

}  // namespace vexmo::ui
