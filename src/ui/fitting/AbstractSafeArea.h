#pragma once

#include "engine/motion/Ease.h"
#include "engine/objects/ComponentClass.h"

namespace vexmo::ui {

// Keeps its object clear of notches, rounded corners and banners. The view system refreshes all of them.
class AbstractSafeArea : public Component {
 public:
  static constexpr double AnimationTime = 0.3;
  static constexpr Ease AnimationEase = Ease::OutExpo;

  virtual void Refresh(bool hasBannerAd, bool animate) = 0;
};

}  // namespace vexmo::ui
