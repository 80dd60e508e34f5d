#pragma once

#include <stdexcept>

#include "engine/core/ProcessWide.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/Template.h"
#include "engine/objects/World.h"
#include "services/core/CoreLogger.h"

namespace vexmo::services {

struct SingletonException : std::runtime_error {
  using std::runtime_error::runtime_error;
};

// A component that is found or made when it is first asked for, from the object tagged "Core-" and its class name or
// the template of that name. Once it has been destroyed there is none for the rest of the process.
template <class T>
class Singleton : public Component {
 public:
  static std::string LogTag() { return TypeName<T>(); }
  static std::string GoTag() { return "Core-" + LogTag(); }

  static T* Instance() {
    if (Shared().isDestroyed) return nullptr;
    if (!Shared().instance) Shared().instance = FindOrMake();
    SetUp();
    return Shared().instance;
  }

  void Awake() override {
    DisableGO();
    if (IsCopy()) {
      CoreLogger::LogWarning(
          fmt::format("A scene containing {} was reloaded. Destroying the secondary instance! We recommend that you "
                      "remove the {} object from the scene!",
                      GoTag(), LogTag()));
      return Object().DestroyAtOnce();
    }
    Shared().instance = static_cast<T*>(this);
    SetUp();
  }
  void OnDestroy() override {
    if (!IsCopy()) DisposeOriginal();
  }

 protected:
  // Extended by a class with something of its own to release.
  virtual void DisposeOriginal() {
    Shared() = {.isDestroyed = true};
    CoreLogger::Log(fmt::format("GO with tag: {} Disposed", GoTag()));
  }
  virtual void EnableGO() {}
  virtual void DisableGO() {}

 private:
  struct State {
    Ref<T> instance;
    bool isSetUp = false;
    bool isDestroyed = false;
  };
  static State& Shared() { return ProcessWide<State>(); }

  bool IsCopy() const { return Shared().instance && &Shared().instance->Object() != &Object(); }

  static T* FindOrMake() {
    const auto tagged = World::Get().FindAllByTag(GoTag());
    if (tagged.size() > 1) CoreLogger::LogWarning(fmt::format("There is more than one GO with the tag '{}'", GoTag()));
    if (tagged.empty() && !Templates::Exists(LogTag()))
      throw SingletonException("The template could not be found. The module can not run.");
    const GameObject& original = tagged.empty() ? Templates::Named(LogTag()) : *tagged.front();
    if (T* found = original.GetComponent<T>()) return tagged.empty() ? &Instantiate(*found) : found;
    const std::string message = fmt::format(
        "The '{}' component script is missing from the template, make sure you have not modified the template",
        LogTag());
    CoreLogger::LogError(message);
    throw SingletonException(message);
  }

  static void SetUp() {
    if (std::exchange(Shared().isSetUp, true)) return;
    GameObject& object = Shared().instance->Object();
    object.Name = object.Tag = GoTag();
    object.KeepAcrossScenes();
  }
};

}  // namespace vexmo::services
