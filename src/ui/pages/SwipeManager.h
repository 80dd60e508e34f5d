#pragma once

#include "engine/core/Event.h"
#include "engine/input/PointerHandlers.h"

namespace vexmo::services {
struct DisableSwipeManagerMessage;
}

namespace vexmo::ui {

// Tells when a finger has been swept across its object, unless something nearer took the drag. Objects tagged
// SwipeManagerIgnore keep theirs to themselves.
class SwipeManager : public Component, public DragHandler {
 public:
  Event<> OnSwipeRight, OnSwipeLeft, OnSwipeUp, OnSwipeDown;

  void Start() override;
  bool TakesDrag(const PointerEvent& event) override;
  void OnDragEnd(const PointerEvent& event) override;

  static constexpr auto Fields() {
    return FieldTable(Field("minSwipeDistance", &SwipeManager::_minSwipeDist),
                      Optional("area", &SwipeManager::_swipeRect));
  }

 private:
  bool IsSwipe(const PointerEvent& event) const;
  void OnDisableSwipeManager(const services::DisableSwipeManagerMessage& message);

  float _minSwipeDist = 0;     // pixels; a swipe is longer
  Ref<GameObject> _swipeRect;  // a swipe starts no further from the lower left corner than this is wide and high
  bool _disabled = false;
};

}  // namespace vexmo::ui
