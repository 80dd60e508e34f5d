/*
 * Shows a percentage as a number and a partly filled ring.
 */
#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"

namespace vexmo::social {

// A share as a ring.
class CircleStatsComponent : public Component {
 public:
  // Takes whole percent, not a fraction. When animated, the ring moves on from its present fill.
  void Show(int percentage, bool animate);

  static constexpr auto Fields() {
    return FieldTable(Field("fill", &CircleStatsComponent::_fillImage),
                      Field("percentage", &CircleStatsComponent::_percentageText));
  }

 private:
  Ref<Image> _fillImage;
  Ref<Text> _percentageText;
};

}  // namespace vexmo::social
