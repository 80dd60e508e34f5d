#pragma once

#include <map>
#include <string>

#include "engine/core/ProcessWide.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/World.h"

namespace vexmo::services {

// What both runners are made of: a component on an object of its own, found or made on first use and kept across
// scenes. When it is destroyed, the runner is over for the rest of the process. A class names its Tag and says with
// Note and Complain what becomes of the lines.
template <class Runner>
class RoutineHost : public Component {
 public:
  static RoutineHandle Run(Routine routine) {
    if (Shared().isDisposed) return {};
    const auto handle = Host().StartRoutine(std::move(routine));
    Runner::Note("Running " + TypeName<Routine>());
    return handle;
  }

  // In place of the one that runs under this key. The key stays taken when its routine ends by itself.
  static RoutineHandle Run(Routine routine, const std::string& key) {
    if (Shared().isDisposed) return {};
    const std::string name = key + "/" + TypeName<Routine>();
    if (IsRunning(key)) {
      Runner::Note("Already running " + name);
      End(key);
    }
    const auto handle = Host().StartRoutine(std::move(routine));
    if (IsRunning(key)) {  // its first step ran another one under the key
      Runner::Note("Already running " + key);
      End(key);
    }
    Shared().running[key] = handle;
    Runner::Note("Added to running list " + key);
    Runner::Note("Running " + name);
    return handle;
  }

  static void Stop(const std::string& key) {
    if (Shared().isDisposed) return;
    Runner::Note("Stop " + key);
    if (IsRunning(key)) End(key);
  }

  static void StopAll() {
    if (Shared().isDisposed) return;
    Runner::Note("Stop ALL");
    if (Shared().instance) Shared().instance->StopRoutines();
    Shared().running.clear();
  }

  static bool IsRunning(const std::string& key) { return Shared().running.contains(key); }

  void Awake() override {
    if (IsCopy()) {
      Runner::Complain(fmt::format(
          "A scene containing {} was reloaded and another instance was created and had to be destroyed!", Runner::Tag));
      return Object().DestroyAtOnce();
    }
    Shared().instance = static_cast<Runner*>(this);
    SetUp();
  }
  void OnDestroy() override {
    if (IsCopy()) return;
    Shared() = {.isDisposed = true};
    Runner::Note("Disposed");
  }

 private:
  struct State {
    Ref<Runner> instance;
    bool isSetUp = false;
    bool isDisposed = false;
    std::map<std::string, RoutineHandle> running;
  };
  static State& Shared() { return ProcessWide<State>(); }

  bool IsCopy() const { return Shared().instance && &Shared().instance->Object() != &Object(); }

  static Runner& Host() {
    if (!Shared().instance) Shared().instance = &FindOrMake();
    SetUp();
    return *Shared().instance;
  }

  static Runner& FindOrMake() {
    const auto tagged = World::Get().FindAllByTag(Runner::Tag);
    if (tagged.size() > 1) Runner::Complain(fmt::format("There is more than one GO with the '{}' tag", Runner::Tag));
    if (!tagged.empty()) {
      Runner* found = tagged.front()->template GetComponent<Runner>();
      return found ? *found : tagged.front()->template AddComponent<Runner>();
    }
    const auto loose = World::Get().FindAll<Runner>();
    if (loose.size() > 1)
      Runner::Complain(fmt::format(" Found {} RoutineRunner components without a GO tag!", loose.size()));
    if (loose.empty()) return GameObject::Make(std::string(Runner::Tag)).template AddComponent<Runner>();
    Runner::Complain("Your RoutineRunner GO does not have the 'RoutineRunner' tag");
    return *loose.front();
  }

  static void SetUp() {
    if (std::exchange(Shared().isSetUp, true)) return;
    GameObject& object = Shared().instance->Object();
    object.Tag = Runner::Tag;
    if (Runner::isNamedByTag) object.Name = Runner::Tag;
    object.KeepAcrossScenes();
    Runner::Note("<color=#00FF00>Ready</color>");
  }

  static void End(const std::string& key) {
    Runner::Note("Stopping " + key);
    Shared().running[key].Stop();
    Runner::Note("Removed from running list " + key);
    Shared().running.erase(key);
  }
};

}  // namespace vexmo::services
