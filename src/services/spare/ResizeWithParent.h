#pragma once

#include "engine/objects/ComponentClass.h"

namespace vexmo::services {

// Keeps its rectangle at a share of its parent's, at a place that moves along.
class ResizeWithParent : public Component {
 public:
  // Does nothing while the parent keeps its size, unless it is forced.
  void Refresh(bool force = false);

  void OnEnable() override { Refresh(); }
  void Update() override {
    if (_useUpdate) Refresh();
  }

  static constexpr auto Fields() {
    using R = ResizeWithParent;
    return FieldTable(Field("useUpdate", &R::_useUpdate), Field("originalSize", &R::_originalSize),
                      Field("sizeOffsetPercent", &R::_sizeOffsetPercent), Field("positionOffset", &R::_positionOffset));
  }

 private:
  bool _useUpdate = false;
  Vector2 _originalSize = {100, 100};  // of the parent, for which the position was drawn up
  Vector2 _sizeOffsetPercent = {1, 1};
  Vector2 _positionOffset;
  Vector2 _parentSize;  // last applied
};

}  // namespace vexmo::services
