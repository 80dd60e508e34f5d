#pragma once

#include "ui/fitting/AbstractSafeArea.h"

namespace vexmo::ui {

// Pulls the edges of what fills the screen in, to where nothing is cut off.
class ApplySafeArea : public AbstractSafeArea {
 public:
  void Refresh(bool hasBannerAd, bool animate) override;

  void Awake() override;

  static constexpr auto Fields() {
    using A = ApplySafeArea;
    return FieldTable(Field("correctX", &A::_correctX), Field("correctY", &A::_correctY),
                      Field("forceHasBannerAd", &A::_forceHasBannerAd), Optional("rect", &A::_rectTransform));
  }

 private:
  bool _correctX = true;
  bool _correctY = true;
  bool _forceHasBannerAd = false;
  Ref<GameObject> _rectTransform;
  Vector2 _min, _max;  // the offsets at the start
};

namespace core {

// Hangs its object between the edges of the safe area, as shares of the screen.
class ApplySafeArea : public Component {
 public:
  void OnEnable() override;

  static constexpr auto Fields() {
    return FieldTable(Field("correctX", &ApplySafeArea::_correctX), Field("correctY", &ApplySafeArea::_correctY));
  }

 private:
  bool _correctX = true;
  bool _correctY = true;
};

}  // namespace core

}  // namespace vexmo::ui
