/*
 * Shows the unread text of a data handle and hides the whole object when there is nothing to tell.
 */
#include "ui/navigation/NotificationBadgeController.h"

#include "ui/views/UIViewController.h"

namespace vexmo::ui {

void NotificationBadgeController::Init(IUnreadDataHandle* handle) {
  if (handle) RefreshWithView(*this, {this, &NotificationBadgeController::UpdateBadge});
  _dataHandle = handle;
  UpdateBadge();
}

void NotificationBadgeController::UpdateBadge() {
  if (!_text) return;
  const std::string unread = _dataHandle ? _dataHandle->GetUnread() : "";
  _text->Content = unread;
  // Needs both a text and SetEnabled(true); as _enabled starts false, Init alone never makes the
  // badge appear.
  Object().SetActive(!unread.empty() && _enabled);
}

void NotificationBadgeController::SetEnabled(bool enabled) {
  _enabled = enabled;
  UpdateBadge();
}

const Register<NotificationBadgeController> registered;

}  // namespace vexmo::ui
