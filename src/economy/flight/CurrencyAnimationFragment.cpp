/*
 * Puts a sprite on the icon's image, or leaves that image alone when given none.
 */
#include "economy/flight/CurrencyAnimationFragment.h"

#include "engine/objects/ComponentClass.h"

namespace vexmo::economy {

void CurrencyAnimationFragment::Init(SpriteRef sprite) {
  if (sprite) _image->SetSprite(std::move(sprite));
}

const Register<CurrencyAnimationFragment> registered;

}  // namespace vexmo::economy
