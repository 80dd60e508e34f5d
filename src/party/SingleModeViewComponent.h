#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "party/ViewComponent.h"

namespace vexmo::party {

// A panel of a level's screen that fades in and out. Both answer the seconds until they call back: 0, and at once,
// when there is nothing to change.
class SingleModeViewComponent : public party::ViewComponent {
 public:
  float Activate(float delay = 0, Action<> done = {});
  float Deactivate(float delay = 0, Action<> done = {});

  static constexpr auto Fields() {
    return FieldTable(Field("group", &SingleModeViewComponent::_canvasGroup),
                      Field("fadeDuration", &SingleModeViewComponent::_fadeDuration));
  }

 private:
  float Fade(float alpha, float delay, Action<> done);

  Ref<CanvasGroup> _canvasGroup;
  float _fadeDuration = 0.5f;
  bool _isLeaving = false;
};

}  // namespace vexmo::party
