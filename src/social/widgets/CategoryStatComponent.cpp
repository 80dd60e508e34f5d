/*
 * Shows a category's percentage as a number and as a bar.
 */
#include "social/widgets/CategoryStatComponent.h"

namespace vexmo::social {

void CategoryStatComponent::Show(int position, const std::string& label, int value, const std::string& suffix,
                                 bool animate, double delay) {
  // The number starts a little after the bar: a delay of 0.5 becomes 0.6 here.
  BaseStatComponent::Show(position, label, value, suffix, animate, delay * 1.2);
  // The bar takes a fraction, so 85 is passed as 0.85.
  _percentageStatsComponent->Show(value / 100.0, {}, animate, delay);
  Object().MoveToFront();
}

void CategoryStatComponent::SetIcon(const SpriteRef& sprite) {
  _icon->SetSprite(sprite);
  // White leaves the sprite's own colours untinted.
  _icon->SetColour({1, 1, 1, 1});
}

void CategoryStatComponent::OnInstantiated() {
  Object().SetActive(false);
  Show("", 0.0, "%", false);
  _percentageStatsComponent->Show(0, {}, false);
}

const Register<CategoryStatComponent> registered;

}  // namespace vexmo::social
