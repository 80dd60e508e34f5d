#pragma once

#include "engine/canvas/Text.h"
#include "engine/input/PointerHandlers.h"
#include "engine/motion/Tween.h"
#include "ui/notifications/INotificationView.h"

namespace vexmo::ui {

// Rests above the screen, comes down to be read and leaves by itself or at a touch.
class NotificationView : public Component, public INotificationView, public ClickHandler {
 public:
  static constexpr float MarginDefault = 200;
  static constexpr float MarginOneLiner = 50;

  void Show(const ViewModelRef& viewModel, Action<> hidden) override;
  void Hide();
  void OnPointerClick(const PointerEvent&) override;

  static constexpr auto Fields() { return FieldTable(Field("text", &NotificationView::_text)); }

 private:
  Tween MoveBy(float way, double seconds);

  Ref<Text> _text;
  Action<> _hidden, _onTap;
  Tween _slide;
  float _margin = MarginDefault;
  bool _isHiding = false;
};

}  // namespace vexmo::ui
