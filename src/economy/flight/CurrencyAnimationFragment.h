#pragma once

#include "engine/canvas/Image.h"

namespace vexmo::economy {

// One flying icon: the template "FlyingIcon".
class CurrencyAnimationFragment : public Component {
 public:
  void Init(SpriteRef sprite);  // none keeps the template's

  static constexpr auto Fields() { return FieldTable(Field("image", &CurrencyAnimationFragment::_image)); }

 private:
  Ref<Image> _image;
};

}  // namespace vexmo::economy
