#pragma once

#include "engine/objects/ComponentClass.h"

namespace vexmo::solo {

// Turns the stars of a level's ground, when a clip or a button says so.
class SingleModeStarsAnimator : public Component {
 public:
  void StartAnimation();
  void StopAnimations();
  void OnDestroy() override { StopAnimations(); }

  static constexpr auto Fields() { return FieldTable(Field("stars", &SingleModeStarsAnimator::_stars)); }
  static constexpr auto Methods() {
    return MethodTable(Method("StartAnimation", &SingleModeStarsAnimator::StartAnimation),
                       Method("StopAnimations", &SingleModeStarsAnimator::StopAnimations));
  }

 private:
  std::vector<Ref<GameObject>> _stars;
};

}  // namespace vexmo::solo
