#pragma once

#include "engine/canvas/Image.h"

namespace vexmo::privacy {

// What lies behind the centre's screens.
class OverlayBackground : public Component {
 public:
  void SetColor(const Colour& colour);
  void Start() override;

  static constexpr auto Fields() {
    return FieldTable(Optional("image", &OverlayBackground::_image),
                      Field("overrideColour", &OverlayBackground::_colorOverride));
  }

 private:
  Ref<Image> _image;  // none for the one beside it
  std::optional<Colour> _colorOverride;
};

}  // namespace vexmo::privacy
