#pragma once

#include "engine/canvas/Button.h"
#include "engine/canvas/Image.h"
#include "engine/objects/Palette.h"

namespace vexmo::gallery {

// Chooses one of the five pieces of an old avatar code.
class AvatarMappingIndexButton : public Button {
 public:
  int AvatarTypeIndex = 0;

  void Mark(bool isSelected) { _ground->SetColour(Palette::Named(isSelected ? "Red" : "White")); }

  static constexpr auto Fields() {
    using B = AvatarMappingIndexButton;
    return ExtendFields<Button>(Field("type", &B::AvatarTypeIndex), Field("ground", &B::_ground));
  }

 private:
  Ref<Image> _ground;
};

}  // namespace vexmo::gallery
