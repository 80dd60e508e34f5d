#include "ui/navigation/NotificationBadgeController.h"

namespace vexmo::ui {

const RegisterComponent<NotificationBadgeController> notificationBadgeController("NotificationBadgeController");

void NotificationBadgeController::Init(IUnreadDataHandle* handle) {
  const Action<> update(this, &NotificationBadgeController::UpdateBadge);
  if (_dataHandle) _dataHandle->OnUpdated.Remove(update);
  _dataHandle = handle;
  if (_dataHandle) _dataHandle->OnUpdated.Add(update);
  UpdateBadge();
}

void NotificationBadgeController::UpdateBadge() {
  if (!_text) return;
  const std::string unread = _dataHandle ? _dataHandle->GetUnread() : "";
  _text->Content = unread;
  Object().SetActive(!unread.empty() && _enabled);
}

void NotificationBadgeController::SetEnabled(bool enabled) {
  _enabled = enabled;
  UpdateBadge();
}

}  // namespace vexmo::ui
