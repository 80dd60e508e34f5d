#pragma once

#include "ui/lists/ScrollerExtensions.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::ui {

// Lets a button or a clip of a view file scroll the list to its end.
class ScrollerHelper : public Component {
 public:
  void ScrollToBottom() { ScrollerExtensions::ScrollTo(*_scroller, 1, 0.5, 0); }

  static constexpr auto Fields() { return FieldTable(Field("scroller", &ScrollerHelper::_scroller)); }
  static constexpr auto Methods() { return MethodTable(Method("ScrollToBottom", &ScrollerHelper::ScrollToBottom)); }

 private:
  Ref<ListView> _scroller;
};

// Keeps its object drawn above its siblings.
class KeepAsLastSibling : public Component {
 public:
  void OnEnable() override { Object().MoveToFront(); }
};

// Hands a screen the click of a button somewhere below it.
class ViewInteractiveComponent : public Component {
 public:
  Event<>& OnButtonClick() const { return _button->OnClick; }

  static constexpr auto Fields() { return FieldTable(Field("button", &ViewInteractiveComponent::_button)); }

 private:
  Ref<VXButton> _button;
};

}  // namespace vexmo::ui
