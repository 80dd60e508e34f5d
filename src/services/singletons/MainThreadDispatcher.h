#pragma once

#include "engine/core/Event.h"
#include "services/singletons/PersistentSingleton.h"

namespace vexmo::services {

// The way back to the main thread for what ends on another one. On the main thread the action runs at once; any other
// thread leaves it for the next frame. Bind an action to its owner on the main thread.
class MainThreadDispatcher : public PersistentSingleton<MainThreadDispatcher> {
 public:
  static void Dispatch(Action<> action);
  // Calls those who listen when the event is raised. It must live as long as the process.
  static void Dispatch(Event<>& event);

  template <class Call, class... Values>
  static void DispatchWithArg(Call action, Values... values) {
    Dispatch([action = std::move(action), ... values = std::move(values)]() mutable { action(values...); });
  }

  void Awake() override;
  void Update() override;
};

}  // namespace vexmo::services
