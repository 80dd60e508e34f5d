#include "economy/shop/cells/ProductIcon.h"

namespace vexmo::economy {

void ProductIcon::Show(const std::string& art, float scale, bool shines) {
  _image->SetEnabled(!art.empty());
  if (!art.empty()) _image->SetSprite(art);
  _image->Transform().Scale = {scale, scale, 1};
  _image->SetMaterial(_material->Copy());  // also ends a shine that was on its way
  _shineAnimator->SetEnabled(shines);
}

const Register<ProductIcon> registered;

}  // namespace vexmo::economy
