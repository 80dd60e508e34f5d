/*
 * Switches a door between two looks: colours drop the sprite and turn the gradient on, a sprite
 * turns the gradient off.
 */
#include "duel/spare/VersusDoor.h"

namespace vexmo::duel {

void VersusDoor::SetDoorColor(const Colour& left, const Colour& right) {
  _image->SetSprite(SpriteRef());
  _gradient->Object().SetActive(true);
  _gradient->SetGradientColors(left, right);
}

void VersusDoor::SetDoorSprite(const SpriteRef& sprite) {
  _gradient->Object().SetActive(false);
  _image->SetSprite(sprite);
}

const Register<VersusDoor> registered;

}  // namespace vexmo::duel
