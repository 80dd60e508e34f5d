#include "economy/flight/CurrencyAnimationFragment.h"

#include "engine/objects/ComponentClass.h"

namespace vexmo::economy {

const RegisterComponent<CurrencyAnimationFragment> currencyAnimationFragment("CurrencyAnimationFragment");

void CurrencyAnimationFragment::Init(SpriteRef sprite) {
  if (sprite) _image->SetSprite(std::move(sprite));
}

}  // namespace vexmo::economy
