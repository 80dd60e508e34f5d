#pragma once

#include "engine/core/Event.h"
#include "engine/objects/ComponentClass.h"

namespace vexmo::services {

// Turns the hooks of its object into events, for whoever has no component.
class EngineEventsProvider : public Component {
 public:
  Event<> OnFrame;
  Event<> OnLateFrame;
  Event<> OnFixedStep;
  Event<bool> OnAppPauseChanged;  // whether it is paused
  Event<bool> OnAppFocusChanged;  // whether it has the focus

  void Update() override { OnFrame(); }
  void LateUpdate() override { OnLateFrame(); }
  void FixedUpdate() override { OnFixedStep(); }
  void OnPause(bool isPaused) override { OnAppPauseChanged(isPaused); }
  void OnFocus(bool hasFocus) override { OnAppFocusChanged(hasFocus); }
};

}  // namespace vexmo::services
