#pragma once

#include "engine/core/Log.h"
#include "engine/core/ProcessWide.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/Template.h"
#include "engine/objects/World.h"

namespace vexmo::backend {

// A component that there is one of, kept over all scenes: from a loaded scene, else from the template named after its
// class, else on an object of its own. Once destroyed it doesn't come back, since then the game ends.
template <class T>
class Singleton : public Component {
 public:
  static T* Instance() {
    if (Shared().isQuitting) {
      Log::Warning(
          "[Singleton] Instance '{}' already destroyed on application quit. Won't create again - returning null.",
          TypeName<T>());
      return nullptr;
    }
    if (!Shared().instance) {
      T& found = FindOrMake();
      Shared().instance = found;
      found.Object().KeepAcrossScenes();
    }
    return Shared().instance;
  }
  static bool HasInstance() { return bool(Shared().instance); }

  void OnDestroy() override {
    if (!Shared().instance || Shared().instance.Get() == this) Shared() = {.isQuitting = true};
  }

 private:
  struct State {
    Ref<T> instance;
    bool isQuitting = false;
  };
  static State& Shared() { return ProcessWide<State>(); }

  static T& FindOrMake();
};

template <class T>
T& Singleton<T>::FindOrMake() {
  const auto found = World::Get().FindAll<T>(true);
  if (found.size() > 1)
    Log::Error(
        "[Singleton] Something went really wrong  - there should never be more than 1 singleton! Reopening the "
        "scene might fix it.");
  if (found.size() == 1) Log::Information("[Singleton] Using instance already created: {}", found[0]->Object().Name);
  if (!found.empty()) return *found.front();
  const std::string name = TypeName<T>();
  T& made = Templates::Exists(name) ? *Instantiate(Templates::Named(name)).template GetComponent<T>()
                                    : GameObject::Make("").AddComponent<T>();
  made.Object().Name = "(singleton) " + name;
  return made;
}

}  // namespace vexmo::backend
