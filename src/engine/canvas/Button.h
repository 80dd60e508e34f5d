#pragma once

#include "engine/canvas/Control.h"
#include "engine/core/Event.h"
#include "engine/input/PointerHandlers.h"

namespace vexmo {

// A call that a view file makes: {"target": "..", "call": "Close", "with": "now"}.
struct TemplateCall {
  Ref<GameObject> Target;
  std::string Method;
  std::string Argument;

  void operator()() const {
    if (Target) Target->Call(Method, Argument);
  }

  static constexpr auto Fields() {
    return FieldTable(Field("target", &TemplateCall::Target), Field("call", &TemplateCall::Method),
                      Field("with", &TemplateCall::Argument));
  }
};

// Answers a tap. What the game makes of buttons derives from it and answers the press as well.
class Button : public Control,
               public PointerDownHandler,
               public PointerUpHandler,
               public PointerExitHandler,
               public ClickHandler {
 public:
  // Listeners added by code; what the view file calls stays when they are cleared.
  Event<> OnClick;

  // As a tap does: nothing happens while it doesn't react.
  void Click();

  void OnPointerDown(const PointerEvent&) override {}
  void OnPointerUp(const PointerEvent&) override {}
  void OnPointerExit(const PointerEvent&) override {}
  void OnPointerClick(const PointerEvent&) override { Click(); }
  void CompleteTemplate() override;

  static constexpr auto Fields() { return ExtendFields<Control>(Field("onClick", &Button::_calls)); }

 private:
  std::vector<TemplateCall> _calls;
};

// On or off; a tap changes it.
class Toggle : public Control, public ClickHandler {
 public:
  Event<bool> OnValueChanged;

  bool IsOn() const { return _isOn; }
  void SetOn(bool isOn);  // tells the listeners when it is another value
  void SetOnSilently(bool isOn);

  void Awake() override { SetOnSilently(_isOn); }
  void OnPointerClick(const PointerEvent&) override;

  static constexpr auto Fields() {
    return ExtendFields<Control>(Field("on", &Toggle::_isOn), Optional("mark", &Toggle::_mark));
  }

 private:
  bool _isOn = false;
  Ref<GameObject> _mark;  // shown while it is on
};

}  // namespace vexmo
