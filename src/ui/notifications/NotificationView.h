#pragma once

#include "engine/canvas/Button.h"
#include "engine/canvas/Text.h"
#include "engine/motion/Tween.h"
#include "ui/views/IViewModel.h"

namespace vexmo::ui {

struct NotificationViewModel : IViewModel {
  std::string text;
  bool permanent = false;  // until it is removed
  bool oneliner = false;   // goes sooner, and hangs closer to the edge

  bool IsValid() const { return true; }
};

class INotificationView {
 public:
  virtual ~INotificationView() = default;
  virtual void Show(const ViewModelRef& viewModel, Action<> hidden) = 0;
};

// Rests above the screen, comes down to be read and leaves by itself or at a touch.
class NotificationView : public Component, public INotificationView {
 public:
  static constexpr float MarginDefault = 200;
  static constexpr float MarginOneLiner = 50;

  void Show(const ViewModelRef& viewModel, Action<> hidden) override;
  void Hide();

  static constexpr auto Fields() { return FieldTable(Field("text", &NotificationView::_text)); }

 private:
  Tween MoveBy(float way, double seconds);

  Ref<Text> _text;
  Action<> _hidden;
  Tween _slide;
  float _margin = MarginDefault;
  bool _isHiding = false;
};

// Stays until it is removed or replaced.
class PermanentNotificationView : public Component, public INotificationView {
 public:
  void Show(const ViewModelRef& viewModel, Action<> hidden) override;

  static constexpr auto Fields() { return FieldTable(Field("text", &PermanentNotificationView::_text)); }

 private:
  Ref<Text> _text;
};

}  // namespace vexmo::ui
