#pragma once

#include "engine/canvas/Text.h"
#include "ui/notifications/INotificationView.h"

namespace vexmo::ui {

// Stays until it is removed or replaced.
class PermanentNotificationView : public Component, public INotificationView {
 public:
  void Show(const ViewModelRef& viewModel, Action<> hidden) override;

  static constexpr auto Fields() { return FieldTable(Field("text", &PermanentNotificationView::_text)); }

 private:
  Ref<Text> _text;
};

}  // namespace vexmo::ui
