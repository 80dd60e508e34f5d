/*
 * Takes a component through its hooks. Refresh compares what should be on with _isOn and calls the
 * hook for a change, after telling the World. End runs the last hooks before it ends the life and
 * the routines. Destroy only queues the component with the World, while DestroyAtOnce ends it and
 * takes it off its object.
 */
#include "engine/objects/Component.h"

#include <algorithm>

#include "engine/core/Guarded.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/World.h"

namespace vexmo {

RectTransform& Component::Transform() const { return _object->Transform; }
const std::string& Component::Name() const { return _object->Name; }

std::string Component::Origin(std::string_view hook) const {
  return fmt::format("{}{}{} on {}", _class->name, hook.empty() ? "" : ".", hook, _object->Path());
}

void Component::SetEnabled(bool isEnabled) {
  _isEnabled = isEnabled;
  Refresh();
}

void Component::Refresh() {
  const bool isOn = IsAlive() && _isEnabled && _object->IsActiveInHierarchy();
  // Doesn't ask _isEnabled, so a disabled component on an active object is awakened too.
  if (_object->IsActiveInHierarchy() && IsAlive() && !_isAwake) {
    _isAwake = true;
    Guarded([this] { return Origin("Awake"); }, [this] { Awake(); });
    return Refresh();  // the hook may have switched this off or ended it
  }
  if (isOn == _isOn) return;
  // Set before the hook, so that a SetEnabled inside it compares with the new state.
  _isOn = isOn;
  if (isOn) {
    World::Get().Listen(*this);
    Guarded([this] { return Origin("OnEnable"); }, [this] { OnEnable(); });
  } else {
    World::Get().Unlisten(*this);
    Guarded([this] { return Origin("OnDisable"); }, [this] { OnDisable(); });
  }
}

void Component::End() {
  // The exchange makes a second call from one of the last hooks return here.
  if (!IsAlive() || std::exchange(_isEnding, true)) return;
  if (_isOn) {
    _isOn = false;
    World::Get().Unlisten(*this);
    Guarded([this] { return Origin("OnDisable"); }, [this] { OnDisable(); });
  }
  // A component that never awoke gets no OnDestroy.
  if (_isAwake) Guarded([this] { return Origin("OnDestroy"); }, [this] { OnDestroy(); });
  EndLife();
  StopRoutines();
}

RoutineHandle Component::StartRoutine(Routine routine, Until::End end) {
  if (end == Until::Inactive && !_object->IsActiveInHierarchy()) {
    LogException(Origin(), std::make_exception_ptr(std::logic_error("a routine can't start while inactive")));
    return {};
  }
  return Routines::Start(std::move(routine), this, Origin("routine"), end);
}

void Component::Destroy() { World::Get()._endingComponents.push_back(this); }

void Component::DestroyAtOnce() {
  if (!IsAlive() || _isEnding) return;  // its own last hooks may ask for it again
  End();
  std::erase(_object->_canvasComponents, this);
  auto& siblings = _object->_components;
  const auto self =
      std::find_if(siblings.begin(), siblings.end(), [this](const auto& each) { return each.get() == this; });
  // The World takes ownership, as this may be running inside one of the component's own hooks.
  World::Get()._deadComponents.push_back(std::move(*self));
  siblings.erase(self);
}

}  // namespace vexmo
