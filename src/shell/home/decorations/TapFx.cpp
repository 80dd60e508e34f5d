/*
 * Keeps a particle effect at the input position for as long as the input is held, unless there is
 * no current view or it is the BlasterSagaMap.
 */
#include "engine/input/Input.h"
#include "engine/motion/Particles.h"
#include "engine/objects/ComponentClass.h"
#include "ui/system/UISystem.h"

namespace vexmo::shell {

namespace {

// Sparks under the finger.
class TapFx : public Component {
 public:
  void Update() override {
    if (!Input::IsHeld()) return;
    const ui::UIViewController* view = ui::UISystem::Instance()->GetCurrentView();
    if (!view || view->IsView("BlasterSagaMap")) return;
    Transform().SetPosition({Input::Position().x, Input::Position().y, 0});
    // Update runs every frame, so an effect that is already playing is only moved and not started
    // again.
    if (!_particles->IsPlaying()) _particles->Play();
  }

  static constexpr auto Fields() { return FieldTable(Field("particles", &TapFx::_particles)); }

 private:
  Ref<Particles> _particles;
};

}  // namespace

const Register<TapFx> registered;

}  // namespace vexmo::shell
