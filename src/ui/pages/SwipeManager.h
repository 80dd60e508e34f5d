#pragma once

#include "engine/core/Event.h"
#include "engine/objects/ComponentClass.h"

namespace vexmo::services {
struct DisableSwipeManagerMessage;
}

namespace vexmo::ui {

// Tells when a finger has been swept across the screen. Objects tagged SwipeManagerIgnore keep theirs to themselves.
class SwipeManager : public Component {
 public:
  Event<> OnSwipeRight, OnSwipeLeft, OnSwipeUp, OnSwipeDown;

  void Start() override;
  void Update() override;

  static constexpr auto Fields() {
    return FieldTable(Field("minSwipeDistance", &SwipeManager::_minSwipeDist),
                      Optional("area", &SwipeManager::_swipeRect));
  }

 private:
  void Evaluate();
  void OnDisableSwipeManager(const services::DisableSwipeManagerMessage& message);

  float _minSwipeDist = 0;     // pixels; a swipe is longer
  Ref<GameObject> _swipeRect;  // a swipe starts no further from the lower left corner than this is wide and high
  Vector2 _startPos, _endPos;  // pixels from the lower left corner
  float _swipeDistance = 0;
  bool _disabled = false;
};

}  // namespace vexmo::ui
