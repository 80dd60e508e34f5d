/*
 * Ends the animated check mark by switching on a separate image, starting the particles and then
 * switching its own object off.
 */
#include "ui/widgets/effects/CheckmarkAnimation.h"

#include "engine/core/Log.h"

namespace vexmo::ui {

const RegisterComponent<CheckmarkAnimation> registered("CheckmarkAnimation");

void CheckmarkAnimation::AnimationDone() {
  Log::Information("Animation Done ");
  _correctImage->Object().SetActive(true);
  _particleSystem->Play();
  Object().SetActive(false);
}

}  // namespace vexmo::ui
