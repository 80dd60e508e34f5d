/*
 * Gives each star its own turn on StartAnimation and ends the turns on request or with the
 * component.
 */
#include "engine/core/Random.h"
#include "engine/motion/Tween.h"
#include "engine/objects/ComponentClass.h"

namespace vexmo::solo {

// Turns the stars of a level's ground, when a clip or a button says so.
class SingleModeStarsAnimator : public Component {
 public:
  void StartAnimation() {
    // Even odds for 120 or -120 and a duration drawn between 5 and 7 keep the stars from turning
    // alike.
    for (const auto& star : _stars) Tween::Turn(*star, Random::Chance(0.5) ? 120 : -120, Random::Between(5, 7));
  }

  // A star may be gone before this component, so each is checked.
  void StopAnimations() {
    for (const auto& star : _stars)
      if (star) Tween::StopAllOf(*star);
  }

  void OnDestroy() override { StopAnimations(); }

  static constexpr auto Fields() { return FieldTable(Field("stars", &SingleModeStarsAnimator::_stars)); }
  // Clips and buttons find the methods by these names, so a rename must be made there too.
  static constexpr auto Methods() {
    return MethodTable(Method("StartAnimation", &SingleModeStarsAnimator::StartAnimation),
                       Method("StopAnimations", &SingleModeStarsAnimator::StopAnimations));
  }

 private:
  std::vector<Ref<GameObject>> _stars;
};

const Register<SingleModeStarsAnimator> registered;

}  // namespace vexmo::solo
