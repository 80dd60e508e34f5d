#pragma once

#include "engine/core/Event.h"
#include "services/singletons/PersistentSingleton.h"

namespace vexmo::services {

// Tells once when the game goes to the background and once when it is back, whichever of focus and pause the device
// reports first.
class ApplicationPauseListener : public PersistentSingleton<ApplicationPauseListener> {
 public:
  static Event<>& OnPauseEvent();
  static Event<>& OnResumeEvent();
  static Event<bool>& OnAppPauseEvent();  // each time the device reports a pause or its end
  static void DisposeAll();               // at logout: nobody listens any more

  void OnFocus(bool hasFocus) override;
  void OnPause(bool pauseStatus) override;
  void OnDestroy() override;

 private:
  bool Remember(bool isPaused);  // true for a change

  std::optional<bool> _isPaused;  // none before the first report
};

}  // namespace vexmo::services
