#pragma once

#include "engine/canvas/Image.h"
#include "ui/widgets/looks/UIGradient.h"

namespace vexmo::duel {

// One half of a header's ground, in two colours or with a picture.
class VersusDoor : public Component {
 public:
  void SetDoorColor(const Colour& left, const Colour& right);
  void SetDoorSprite(const SpriteRef& sprite);

  static constexpr auto Fields() {
    return FieldTable(Field("image", &VersusDoor::_image), Field("gradient", &VersusDoor::_gradient));
  }

 private:
  Ref<Image> _image;
  Ref<ui::UIGradient> _gradient;
};

}  // namespace vexmo::duel
