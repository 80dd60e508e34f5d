/*
 * Switches between two states and moves the knob and the track's colour to match, at once or in
 * half a second.
 */
#include "ui/widgets/toggles/ToggleComponent.h"

#include "services/texts/Localisation.h"

namespace vexmo::ui {

bool ToggleComponent::Toggle(std::optional<bool> forcedState, bool instant) {
  // A new slide would throw the knob back to the far end, so one already on its way to the forced
  // state is left to finish.
  if (forcedState == _isActive && _slide.IsRunning()) return _isActive;  // it gets there
  _isActive = forcedState.value_or(!_isActive);
  instant ? SetIndicatorInstantly() : AnimateIndicator();
  return _isActive;
}

std::string ToggleComponent::State() const {
  return services::Localisation::Text(_isActive ? "switch_on" : "switch_off");
}

Vector2 ToggleComponent::PositionAt(float share) const {
  // Measured from the middle: at a width of 100, a share of 0.7 gives 70 - 50 = 20, and 0.3 gives
  // -20.
  const float width = Transform().Size().x;
  return {width * share - width / 2, 0};
}

void ToggleComponent::SetIndicatorInstantly() {
  // A running tween would move the knob away again.
  _slide.Stop();
  _blend.Stop();
  _indicator->Transform.SetLocalPosition(GetIndicatorFinalPosition());
  _background->SetColour(GetIndicatorFinalColor());
}

// From the far end, wherever the knob is.
void ToggleComponent::AnimateIndicator() {
  constexpr double duration = 0.5;
  const float to = _isActive ? enabledPercentValue : disabledPercentValue;
  _slide.Stop();
  _blend.Stop();
  _slide = Tween::Value(this, 1 - to, to, duration, &ToggleComponent::SlideTo).Ease(Ease::InOutExpo);
  _blend = Tween::Colour(*_background, GetIndicatorFinalColor(), duration);
}

const Register<ToggleComponent> registered;

}  // namespace vexmo::ui
