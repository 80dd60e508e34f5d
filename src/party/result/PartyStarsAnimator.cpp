/*
 * Sets a group of stars turning whenever their object is enabled.
 */
#include "engine/objects/ComponentClass.h"

namespace vexmo::party {

namespace {}

// Slowly turns the stars round a winner: the template "PartyStars".
class PartyStarsAnimator : public Component {
 public:
  void StartAnimation() {
    // Ends earlier turns first, so that enabling the object again doesn't put a second turn on a
    // star.
    StopAnimations();
    for (const auto& star : _stars) Tween::Turn(*star, Random::Chance(0.5) ? 120 : -120, Random::Between(5, 7));
  }

  void StopAnimations() {
    for (const auto& star : _stars) Tween::StopAllOf(*star);
  }

  void OnEnable() override { StartAnimation(); }

  static constexpr auto Fields() { return FieldTable(Field("stars", &PartyStarsAnimator::_stars)); }

 private:
  std::vector<Ref<GameObject>> _stars;
};

const Register<PartyStarsAnimator> registered;

}  // namespace vexmo::party
