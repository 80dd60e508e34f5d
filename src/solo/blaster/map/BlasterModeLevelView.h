#pragma once

#include "solo/blaster/StarRow.h"
#include "solo/map/MapLevelView.h"

namespace vexmo::solo {

// A node with the stars that its puzzle has earned.
class BlasterModeLevelView : public MapLevelView {
 public:
  void Init(int levelIndex, bool completed, bool isEndLevel) override;

  static constexpr auto Fields() {
    using B = BlasterModeLevelView;
    return ExtendFields<MapLevelView>(Field("stars", &B::_stars));
  }

 private:
  Ref<StarRow> _stars;
};

}  // namespace vexmo::solo
