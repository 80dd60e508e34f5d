/*
 * Paints a door either with a gradient of two colours or with a sprite; each setter takes the
 * other look away.
 */
#include "duel/header/VersusDoor.h"

namespace vexmo::duel {

namespace {
const RegisterComponent<VersusDoor> registered("VersusDoor");
}

void VersusDoor::SetDoorColor(const Colour& left, const Colour& right) {
  _image->SetSprite(SpriteRef());
  _gradient->Object().SetActive(true);
  _gradient->SetGradientColors(left, right);
}

void VersusDoor::SetDoorSprite(const SpriteRef& sprite) {
  _gradient->Object().SetActive(false);
  _image->SetSprite(sprite);
}

}  // namespace vexmo::duel
