#include "engine/canvas/Button.h"

#include "engine/objects/Register.h"

namespace vexmo {

void TemplateCall::operator()() const {
  if (Target && !Target->Call(Method, Argument)) throw std::runtime_error(Target->Path() + " has no method " + Method);
}

void Button::Click() {
  if (!Reacts()) return;
  for (const TemplateCall& call : std::vector(_calls)) Guarded([this] { return Origin("onClick"); }, call);
  OnClick();
}

void Toggle::SetOn(bool isOn) {
  if (isOn == _isOn) return;
  SetOnSilently(isOn);
  OnValueChanged(isOn);
}

void Toggle::SetOnSilently(bool isOn) {
  _isOn = isOn;
  if (_mark) _mark->SetActive(isOn);
}

void Toggle::OnPointerClick(const PointerEvent&) {
  if (Reacts()) SetOn(!_isOn);
}

const Register<Button, Toggle> registered;

}  // namespace vexmo
