/*
 * Writes a label and a number, either at once or by counting up to it. Both Show methods differ
 * only in their formatting and pass it to CountTo as a function.
 */
#include "social/widgets/BaseStatComponent.h"

#include "engine/core/Culture.h"
#include "engine/core/Numbers.h"
#include "social/widgets/StatMotion.h"

namespace vexmo::social {

void BaseStatComponent::Show(const std::string& label, double value, const std::string& suffix, bool animate,
                             double delay) {
  if (!label.empty()) _labelText->Content = label;
  // Rounded before it is formatted, halves to even: 0.125 becomes 0.12.
  CountTo(value, animate, delay,
          [suffix](double shown) { return Culture::Fixed(RoundHalfToEven(shown * 100) / 100, 2) + suffix; });
}

void BaseStatComponent::Show(int position, const std::string& label, int value, const std::string& suffix, bool animate,
                             double delay) {
  if (!label.empty()) _labelText->Content = label;
  if (_numberText) _numberText->Content = std::to_string(position);
  CountTo(value, animate, delay, [suffix](double shown) { return std::to_string(ToInt(shown)) + suffix; });
}

void BaseStatComponent::CountTo(double value, bool animate, double delay, std::function<std::string(double)> write) {
  // Each step stores what is shown, so a count that gets interrupted is continued from the number
  // on screen.
  const auto show = [this, write = std::move(write)](double shown) {
    _value = shown;
    _statText->Content = write(shown);
  };
  // Without this an earlier count would go on and overwrite the new value.
  _counting.Stop();
  if (!animate) return show(value);
  _counting = StatMotion::Eased(Tween::Value(this, float(_value), float(value), StatMotion::Duration, show), delay);
}

const Register<LabelStatComponent> registered;

}  // namespace vexmo::social
