#pragma once

#include "engine/objects/GameObject.h"

namespace vexmo::ui {

// The bars beside the content of a wide screen.
class MagicFitSideShow : public Component {
 public:
  void SetWidthOfSideShow(float width, float fixedWidth);

  static constexpr auto Fields() {
    return FieldTable(Field("left", &MagicFitSideShow::_left), Field("right", &MagicFitSideShow::_right));
  }

 private:
  Ref<GameObject> _left, _right;
};

}  // namespace vexmo::ui
