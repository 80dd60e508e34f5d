/*
 * Instantiates each notice under one canvas, which is made visible first. A permanent model
 * replaces the notice that stays, while a passing one is listed until its hidden callback takes it
 * off again.
 */
#include "ui/notifications/UINotificationDisplayer.h"

#include "engine/objects/Template.h"

namespace vexmo::ui {

void UINotificationDisplayer::ShowNotification(const std::shared_ptr<NotificationViewModel>& model, bool) {
  _canvas->IsVisible = true;
  if (model && model->permanent) {
    DestroyCurrentPermanentNotification();
    _activePermanentNotification = Instantiate(*_permanentNotificationTemplate, &_canvas->Object());
    return _activePermanentNotification->Show(model, {});
  }
  // A model may bring a view of its own; otherwise, or without a model, the common template
  // serves.
  const NotificationView& original = model && model->view ? *model->view : *_notificationTemplate;
  NotificationView& view = Instantiate(original, &_canvas->Object());
  _activeNotifications.push_back(&view);
  view.Show(model, {this, [this, &view] { OnNotificationHidden(&view); }});
}

void UINotificationDisplayer::OnNotificationHidden(const INotificationView* view) {
  std::erase(_activeNotifications, view);
  // The canvas goes only when no passing notice, no permanent one and no view is left on the
  // stack.
  if (_activeNotifications.empty() && !_activePermanentNotification && Stack().IsEmpty()) _canvas->IsVisible = false;
}

void UINotificationDisplayer::DestroyCurrentPermanentNotification() {
  if (_activePermanentNotification) _activePermanentNotification->Object().Destroy();
  _activePermanentNotification = nullptr;
}

const Register<UINotificationDisplayer> registered;

}  // namespace vexmo::ui
