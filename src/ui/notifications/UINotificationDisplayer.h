/*
 * Adds two kinds of notices to a displayer of views. Passing notices and the permanent one are
 * tracked here, apart from the views, which go through the base class; the canvas may go dark only
 * when none of the three is left.
 */
#pragma once

#include "ui/displayers/UIViewDisplayer.h"
#include "ui/notifications/NotificationView.h"
#include "ui/notifications/PermanentNotificationView.h"

namespace vexmo::ui {

// The front layer: notices that come and go by themselves, one that stays, and views above everything else.
class UINotificationDisplayer : public UIViewDisplayer {
 public:
  void ShowNotification(const std::shared_ptr<NotificationViewModel>& model, bool forced = false);
  void RemovePermanentNotification() { DestroyCurrentPermanentNotification(); }
  void DestroyCurrentPermanentNotification();

  UIViewController* ShowView(const UIViewController* viewTemplate, const ViewModelRef& model, bool forced) {
    return ShowQueued(viewTemplate, nullptr, model, nullptr, forced);
  }
  // Passes no clip for the way out.
  void HideView(UIViewController* view, Action<> onComplete = {}) {
    UIViewDisplayer::HideView(view, nullptr, true, std::move(onComplete));
  }

  static constexpr auto Fields() {
    using D = UINotificationDisplayer;
    return ExtendFields<UIViewDisplayer>(Field("canvas", &D::_canvas), Field("notification", &D::_notificationTemplate),
                                         Field("permanentNotification", &D::_permanentNotificationTemplate));
  }

 private:
  void OnNotificationHidden(const INotificationView* view);

  Ref<Canvas> _canvas;
  Ref<NotificationView> _notificationTemplate;
  Ref<PermanentNotificationView> _permanentNotificationTemplate;
  // An entry goes in before the view's Show and comes out through its hidden callback, just before
  // the view destroys itself.
  std::vector<const INotificationView*> _activeNotifications;  // only to compare
  // Null while no notice stays.
  Ref<PermanentNotificationView> _activePermanentNotification;
};

}  // namespace vexmo::ui
