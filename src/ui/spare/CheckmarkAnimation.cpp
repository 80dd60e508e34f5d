/*
 * Swaps a finished check mark for an image and a burst of particles, then switches its own object
 * off.
 */
#include "engine/canvas/Image.h"
#include "engine/core/Log.h"
#include "engine/motion/Particles.h"

namespace vexmo::ui {

// The check mark's clip calls it when the mark is drawn.
class CheckmarkAnimation : public Component {
 public:
  void AnimationDone() {
    Log::Information("Animation Done ");
    _correctImage->Object().SetActive(true);
    _particleSystem->Play();
    // The image and the particles must not lie below this object, or they would vanish with it.
    Object().SetActive(false);
  }

  static constexpr auto Fields() {
    return FieldTable(Field("image", &CheckmarkAnimation::_correctImage),
                      Field("particles", &CheckmarkAnimation::_particleSystem));
  }
  // Makes the handler callable by name, so the string must match the one in the clip.
  static constexpr auto Methods() { return MethodTable(Method("AnimationDone", &CheckmarkAnimation::AnimationDone)); }

 private:
  Ref<Image> _correctImage;
  Ref<Particles> _particleSystem;
};

const Register<CheckmarkAnimation> registered;

}  // namespace vexmo::ui
