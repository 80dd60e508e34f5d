#pragma once

#include "engine/core/ProcessWide.h"
#include "engine/objects/ComponentClass.h"

namespace vexmo::services {

// A component that a scene brings along and that lives on when the scene goes: one for each type. A second copy ends
// itself when it wakes; what its class adds to Awake still runs, so ask IsRegistered there.
template <class T>
class PersistentSingleton : public Component {
 public:
  static T* Instance() { return Registered(); }

  void Awake() override {
    if (IsCopy()) return Object().DestroyAtOnce();
    Registered() = static_cast<T*>(this);
    Object().KeepAcrossScenes();
  }
  void OnDestroy() override {
    if (!IsCopy()) Registered() = nullptr;
  }

 protected:
  bool IsRegistered() const { return Registered().Get() == this; }
  // Another one is registered, on another object.
  bool IsCopy() const { return Registered() && &Registered()->Object() != &Object(); }

 private:
  struct Slot {
    Ref<T> instance;
  };
  static Ref<T>& Registered() { return ProcessWide<Slot>().instance; }
};

}  // namespace vexmo::services
