/*
 * Declares the base of the navigation buttons: it holds the click, the state flags and the pointer
 * handling, while looks are left to overrides. Init must come before the first click, as it
 * attaches the handler and stores the callback. OnDestroy goes through Dispose, which detaches
 * them again.
 */
#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "platform/ScreenReaderElement.h"
#include "ui/navigation/NavBarButtonData.h"

namespace vexmo::ui {

// Leads to one page. How it looks while it is selected or pressed is the matter of classes that derive from it.
class UINavBarButton : public Component,
                       public PointerDownHandler,
                       public PointerEnterHandler,
                       public PointerExitHandler,
                       public PointerUpHandler,
                       public platform::SpokenState {
 public:
  virtual void Init(const NavBarButtonData& data);
  // Overrides must call the base version, since the pointer handlers and State read this flag.
  virtual void SetAsSelected() { _isSelected = true; }
  // Also ends a highlight, so sliding off a pressed button needs no further step.
  virtual void SetAsDefault() { _isSelected = _isHighlighted = false; }
  virtual void SetAsHighlighted() { _isHighlighted = true; }
  void Dispose();
  void OnButtonClick();

  bool IsSelected() const { return _isSelected; }
  bool IsHighlighted() const { return _isHighlighted; }
  std::string State() const override;

  void OnPointerDown(const PointerEvent& event) override;
  void OnPointerEnter(const PointerEvent& event) override;
  void OnPointerExit(const PointerEvent& event) override;
  void OnPointerUp(const PointerEvent& event) override;

  void CompleteTemplate() override;
  void OnDestroy() override { Dispose(); }

  static constexpr auto Fields() {
    return FieldTable(Field("button", &UINavBarButton::_button), Field("text", &UINavBarButton::_text),
                      Optional("icon", &UINavBarButton::_icon));
  }

 protected:
  Ref<Text> _text;
  Ref<Image> _icon;

 private:
  Ref<Button> _button;
  int _index = 0;
  ButtonClick _buttonClick;
  bool _isSelected = false;
  bool _isHighlighted = false;
  // Has a meaning only during a press: entering without one doesn't set it.
  bool _isHovering = false;
  bool _isPointerDown = false;
};

}  // namespace vexmo::ui
