/*
 * Writes the count and shows the background for some medals or for none; the medal's image is
 * enabled either way.
 */
#include "social/widgets/MedalComponent.h"

namespace vexmo::social {

void MedalComponent::Init(int count) {
  _medalCountText->Content = std::to_string(count);
  _medalsBackground->SetActive(count > 0);
  _noMedalsBackground->SetActive(count == 0);
  _medalTypeImage->SetEnabled(true);
}

const Register<MedalComponent> registered;

}  // namespace vexmo::social
