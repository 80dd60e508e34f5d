#pragma once

#include "engine/objects/ComponentClass.h"

namespace vexmo::party {

// Slowly turns the stars round a winner: the template "PartyStars".
class PartyStarsAnimator : public Component {
 public:
  void StartAnimation();
  void StopAnimations();

  void OnEnable() override { StartAnimation(); }

  static constexpr auto Fields() { return FieldTable(Field("stars", &PartyStarsAnimator::_stars)); }

 private:
  std::vector<Ref<GameObject>> _stars;
};

}  // namespace vexmo::party
