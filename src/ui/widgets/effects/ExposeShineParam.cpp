#include "ui/widgets/effects/ExposeShineParam.h"

namespace vexmo::ui {

const RegisterComponent<ExposeShineParam> registered("ExposeShineParam");

namespace {

constexpr auto glowPosition = "_GlowPos";

}  // namespace

void ExposeShineParam::Start() {
  _image = GetComponent<Image>();
  if (!_image || !_image->Material()) throw std::runtime_error(Object().Path() + " has no image that shines");
  Value = _lastValue = _image->Material()->NumberOf(glowPosition);
}

void ExposeShineParam::Update() {
  if (Value == _lastValue || !_image) return;
  _image->Material()->Set(glowPosition, Value);
  _lastValue = Value;
}

}  // namespace vexmo::ui
