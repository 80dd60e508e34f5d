#pragma once

#include "engine/canvas/Image.h"
#include "engine/motion/Animator.h"

namespace vexmo::economy {

// The picture of something on sale, which may shine.
class ProductIcon : public Component {
 public:
  void Show(const std::string& art, float scale, bool shines);

  static constexpr auto Fields() {
    using I = ProductIcon;
    return FieldTable(Field("image", &I::_image), Field("shine", &I::_shineAnimator), Field("material", &I::_material));
  }

 private:
  Ref<Image> _image;
  Ref<Animator> _shineAnimator;
  MaterialRef _material;
};

}  // namespace vexmo::economy
