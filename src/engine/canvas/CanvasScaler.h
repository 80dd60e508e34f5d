#pragma once

#include "engine/objects/ComponentClass.h"

namespace vexmo {

// Lays out what lies below it on a canvas of its own size: the reference's along its width, its height, or in between.
class CanvasScaler : public Component {
 public:
  Vector2 ReferenceSize = {1080, 1920};
  float MatchWidthOrHeight = 0;  // 0 keeps the width, 1 the height

  float ScaleFactor() const;  // pixels a unit

  void OnEnable() override { Fit(); }
  void LateUpdate() override { Fit(); }

  static constexpr auto Fields() {
    return FieldTable(Field("referenceSize", &CanvasScaler::ReferenceSize),
                      Field("match", &CanvasScaler::MatchWidthOrHeight));
  }

 private:
  void Fit();
};

}  // namespace vexmo
