#pragma once

#include <cmath>

#include "engine/core/Guarded.h"
#include "engine/objects/ComponentClass.h"

namespace vexmo {

// A finger, or the mouse while its button is held.
struct PointerEvent {
  int finger = 0;
  Vector2 position;              // on the canvas, like all below
  Vector2 movement;              // since the event before
  Vector2 start;                 // where the finger went down
  GameObject* target = nullptr;  // the front object under it

  bool IsAcross() const {  // so far more to the side than up or down
    const Vector2 way = position - start;
    return std::abs(way.x) > std::abs(way.y);
  }
};

// What a component takes is what it derives from. An event goes to the nearest object, from the front one under the
// finger upwards, with a component that takes this kind; all of its components that do get it.
struct PointerDownHandler {
  virtual ~PointerDownHandler() = default;
  virtual void OnPointerDown(const PointerEvent& event) = 0;
};
// Where the finger went down, wherever it is by now.
struct PointerUpHandler {
  virtual ~PointerUpHandler() = default;
  virtual void OnPointerUp(const PointerEvent& event) = 0;
};
// The finger went down on it or slid onto it. The objects above hear it too.
struct PointerEnterHandler {
  virtual ~PointerEnterHandler() = default;
  virtual void OnPointerEnter(const PointerEvent& event) = 0;
};
struct PointerExitHandler {
  virtual ~PointerExitHandler() = default;
  virtual void OnPointerExit(const PointerEvent& event) = 0;
};
// Down and up on the same object, with no drag between.
struct ClickHandler {
  virtual ~ClickHandler() = default;
  virtual void OnPointerClick(const PointerEvent& event) = 0;
};
// Once the finger has moved beyond the threshold, its drag is offered upwards at every move until an object takes it,
// which alone hears of it from then on. Until then the finger may still click.
struct DragHandler {
  virtual ~DragHandler() = default;
  virtual void OnDragReady(const PointerEvent&) {}  // the finger went down here or below: a drag may follow
  virtual bool TakesDrag(const PointerEvent&) { return true; }
  virtual void OnDragStart(const PointerEvent&) {}
  virtual void OnDrag(const PointerEvent&) {}
  virtual void OnDragEnd(const PointerEvent&) {}
};
struct WheelHandler {
  virtual ~WheelHandler() = default;
  virtual void OnWheel(const PointerEvent& event, Vector2 notches) = 0;  // upwards and to the right above 0
};

namespace pointer {

template <class Handler, class Call>
bool Send(GameObject& object, const Call& call) {
  bool isTaken = false;
  for (Component* component : object.GetComponents<Component>())
    if (auto* handler = dynamic_cast<Handler*>(component); handler && component->IsActiveAndEnabled()) {
      isTaken = true;
      Guarded([&] { return component->Origin("input"); }, [&] { call(*handler); });
    }
  return isTaken;
}

// The nearest object, itself first, that takes this kind.
template <class Handler>
GameObject* TakerOf(GameObject* object) {
  for (; object; object = object->Parent())
    for (Component* component : object->GetComponents<Component>())
      if (component->IsActiveAndEnabled() && dynamic_cast<Handler*>(component)) return object;
  return nullptr;
}

}  // namespace pointer

}  // namespace vexmo
