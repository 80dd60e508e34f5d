/*
 * Puts the model's text on a notice that stays and marks the model permanent; without a model
 * nothing changes.
 */
#include "ui/notifications/PermanentNotificationView.h"

namespace vexmo::ui {

void PermanentNotificationView::Show(const ViewModelRef& viewModel, Action<>) {
  const auto model = ModelAs<NotificationViewModel>(viewModel);
  if (!model) return;
  model->permanent = true;
  _text->Content = model->text;
}

const Register<PermanentNotificationView> registered;

}  // namespace vexmo::ui
