#pragma once

#include <functional>

#include "engine/objects/ComponentClass.h"

namespace vexmo::privacy {

// Runs the centre's routines, and brings work from other threads to the main one.
class Dispatcher : public Component {
 public:
  static bool IsMainThread();
  static RoutineHandle Run(Routine routine);
  static void InvokeAsync(std::function<void()> action);  // at once on the main thread, else with the next frame
  static void Invoke(std::function<void()> action);       // and waits for it; its exception is thrown here

  void Awake() override;
  void Update() override;
  void OnDestroy() override;
};

}  // namespace vexmo::privacy
