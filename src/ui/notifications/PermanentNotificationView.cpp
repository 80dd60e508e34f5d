#include "ui/notifications/PermanentNotificationView.h"

namespace vexmo::ui {

const RegisterComponent<PermanentNotificationView> registered("PermanentNotificationView");

void PermanentNotificationView::Show(const ViewModelRef& viewModel, Action<>) {
  const auto model = ModelAs<NotificationViewModel>(viewModel);
  if (!model) return;
  model->permanent = true;
  _text->Content = model->text;
}

}  // namespace vexmo::ui
