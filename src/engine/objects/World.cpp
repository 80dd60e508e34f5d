/*
 * Keeps the root objects and calls the hooks of their components. Components enter the hook lists
 * through Listen and leave them through Unlisten, and the steps of a frame run these lists in
 * order of class. Pausing, focus and quitting search the active trees instead. Hooks may add,
 * remove or destroy while a list is walked, so the walks go over copies, and what has died is
 * freed later in DestroyPending.
 */
#include "engine/objects/World.h"

#include <algorithm>

#include "engine/core/Guarded.h"
#include "engine/core/ProcessWide.h"
#include "engine/objects/ComponentClass.h"

namespace vexmo {

World& World::Get() { return ProcessWide<World>(); }

void World::HookList::Add(Component& component) {
  std::erase(components, nullptr);  // gaps would mislead the search
  const auto later = [](int order, const Component* each) { return order < each->Class().order; };
  // upper_bound puts the newcomer behind those of equal order: with orders 0, 0, 10 a new 0
  // becomes the third. Equal ones thus run in the order they were added.
  components.insert(std::upper_bound(components.begin(), components.end(), component.Class().order, later), &component);
}

void World::HookList::Remove(Component& component) {
  // Leaves a gap instead of erasing. The next Add or Run closes it.
  std::replace(components.begin(), components.end(), &component, static_cast<Component*>(nullptr));
}

template <class Hook>
void World::HookList::Run(std::string_view name, const Hook& hook) {
  std::erase(components, nullptr);
  // Walks a copy, so components added by a hook wait for the next run. One removed meanwhile is
  // still in the copy, hence the check just before its hook.
  for (Component* component : std::vector(components))
    if (component->IsActiveAndEnabled()) Guarded([&] { return component->Origin(name); }, [&] { hook(*component); });
}

void World::Listen(Component& component) {
  const ComponentClass& type = component.Class();
  if (type.isStarted && !component._isStarted) _starting.Add(component);
  if (type.isUpdated) _updated.Add(component);
  if (type.isUpdatedLate) _updatedLate.Add(component);
  if (type.isUpdatedFixed) _updatedFixed.Add(component);
  if (type.watchesRect) _watchingRect.Add(component);
}

// Has to mirror Listen: a list missing here would keep a pointer to a component that has left.
void World::Unlisten(Component& component) {
  const ComponentClass& type = component.Class();
  if (type.isStarted && !component._isStarted) _starting.Remove(component);
  if (type.isUpdated) _updated.Remove(component);
  if (type.isUpdatedLate) _updatedLate.Remove(component);
  if (type.isUpdatedFixed) _updatedFixed.Remove(component);
  if (type.watchesRect) _watchingRect.Remove(component);
}

void World::RunStarts() {
  // A Start may bring in components that need starting too. They gather in the emptied list, and
  // the loop goes on until none are left.
  while (!_starting.components.empty()) {
    HookList starting;
    std::swap(starting, _starting);
    starting.Run("Start", [](Component& component) {
      // The mark is set before the call, so a component listed again during its own Start isn't
      // started twice.
      if (!std::exchange(component._isStarted, true)) component.Start();
    });
  }
}

void World::RunFixedUpdates(double gameTime) {
  constexpr double step = 0.02;
  // The first call, with the time still at -1, just sets the clock.
  if (_fixedTime < 0 || gameTime - _fixedTime > 1) _fixedTime = gameTime;  // no catching up after a long pause
  // From 1.00 to a game time of 1.05 this runs twice and stops at 1.04. The remaining 0.01 counts
  // towards the next call.
  for (; _fixedTime + step <= gameTime; _fixedTime += step)
    _updatedFixed.Run("FixedUpdate", [](Component& component) { component.FixedUpdate(); });
}

void World::RunUpdates() {
  _updated.Run("Update", [](Component& component) { component.Update(); });
}

void World::RunLateUpdates() {
  _updatedLate.Run("LateUpdate", [](Component& component) { component.LateUpdate(); });
}

void World::ReportRectChanges() {
  _watchingRect.Run("OnRectChange", [](Component& component) {
    const Vector2 size = component.Transform().Size();
    if (size == component._lastSize) return;
    // Noted before the hook, so a size that the hook itself changes is reported at the next call.
    component._lastSize = size;
    component.OnRectChange();
  });
}

void World::DestroyPending() {
  // The list is taken out first: endings asked for during the destruction wait for the next call.
  // A reference may have become empty in the meantime.
  for (const auto& object : std::exchange(_endingObjects, {}))
    if (object) object->DestroyAtOnce();
  for (const auto& component : std::exchange(_endingComponents, {}))
    if (component) component->DestroyAtOnce();
  // Frees the dead when these two go out of scope, the components before the objects, as locals
  // are destroyed in reverse order.
  const auto objects = std::exchange(_deadObjects, {});
  const auto components = std::exchange(_deadComponents, {});
}

template <class Hook>
void World::ForEachComponent(std::string_view name, const Hook& hook) {
  for (Component* component : FindAll<Component>())
    if (component->IsActiveAndEnabled()) Guarded([&] { return component->Origin(name); }, [&] { hook(*component); });
}

void World::Pause(bool isPaused) {
  ForEachComponent("OnPause", [&](Component& component) { component.OnPause(isPaused); });
}
void World::Focus(bool hasFocus) {
  ForEachComponent("OnFocus", [&](Component& component) { component.OnFocus(hasFocus); });
}
void World::Quit() {
  ForEachComponent("OnApplicationQuit", [](Component& component) { component.OnApplicationQuit(); });
}

std::vector<GameObject*> World::Roots() const {
  // A separate list, which lets callers destroy roots while they walk it.
  std::vector<GameObject*> roots;
  for (const auto& root : _roots) roots.push_back(root.get());
  return roots;
}

std::vector<GameObject*> World::FindAllByTag(std::string_view tag) const {
  std::vector<GameObject*> found;
  for (const auto& root : _roots)
    if (root->IsActive())
      root->ForEachBelow(
          [&](GameObject& object) {
            if (object.Tag == tag) found.push_back(&object);
          },
          false);
  return found;
}

GameObject* World::FindByTag(std::string_view tag) const {
  const auto found = FindAllByTag(tag);
  return found.empty() ? nullptr : found.front();
}

void World::DestroyAll() {
  for (GameObject* root : Roots()) root->DestroyAtOnce();
  // Without this, the dead and the endings still waiting would stay until the next frame.
  DestroyPending();
}

void World::DestroyScene(const std::string& scene) {
  for (GameObject* root : Roots())
    if (root->_scene == scene) root->DestroyAtOnce();
}

}  // namespace vexmo
