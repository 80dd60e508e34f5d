#pragma once

#include "engine/motion/Tween.h"

namespace vexmo::ui {

// Moves between its own place and size and those of another object, as a logo from the splash to the header.
class MorphableTransform : public Component {
 public:
  enum class Target { Original, Alternative };

  void MorphTo(Target target, Action<> completed = {});
  void AnimateTo(Vector2 position, Vector2 scale, Action<> completed = {});
  void ResetToOriginalTransform();

  void Start() override;
  void OnDestroy() override { Tween::StopAllOf(Object()); }

  static constexpr auto Fields() {
    using M = MorphableTransform;
    return FieldTable(Field("alternative", &M::_alternativeTargetTransform),
                      Field("positionDuration", &M::_posAnimDuration), Field("sizeDuration", &M::_sizeAnimDuration));
  }

 private:
  Ref<GameObject> _alternativeTargetTransform;
  float _posAnimDuration = 0;
  float _sizeAnimDuration = 0;
  Vector2 _origPos;
  Vector2 _origScale;
};

}  // namespace vexmo::ui
