/*
 * Carries out taps on buttons and toggles, unless the control doesn't react.
 */
#include "engine/canvas/Button.h"

#include "engine/objects/Register.h"

namespace vexmo {

void Button::CompleteTemplate() {
  for (const TemplateCall& call : _calls) {
    if (!call.Target) throw JsonError("onClick: target is not set");
    call.Target->PrepareCall(call.Method, call.Argument);
  }
}

void Button::Click() {
  if (!Reacts()) return;
  // Goes through a copy, so that a call may change the list without upsetting the loop.
  for (const TemplateCall& call : std::vector(_calls)) Guarded([this] { return Origin("onClick"); }, call);
  OnClick();
}

void Toggle::SetOn(bool isOn) {
  if (isOn == _isOn) return;
  SetOnSilently(isOn);
  OnValueChanged(isOn);
}

// Doesn't skip an equal value, because Awake passes the current one to bring the mark in line.
void Toggle::SetOnSilently(bool isOn) {
  _isOn = isOn;
  if (_mark) _mark->SetActive(isOn);
}

void Toggle::OnPointerClick(const PointerEvent&) {
  if (Reacts()) SetOn(!_isOn);
}

const Register<Button, Toggle> registered;

}  // namespace vexmo
