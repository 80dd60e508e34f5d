#pragma once

#include "engine/canvas/Graphic.h"
#include "engine/motion/Tween.h"

namespace vexmo::questions {

// Turns its object over in space, from the front face that lies in it to the back face. It needs a Perspective beside
// it. The faces are the living ones, so they are as sharp in the air as on the ground.
class CardFlipper3D : public Component {
 public:
  // Hides the back face, and gives it a frame to lay out what it is about to show.
  void PrepareFlip(Action<bool> setFrontActive, Action<bool> setBackActive, Action<bool> setShadowActive,
                   Action<> prepared);
  void DoFlipAnimation(float duration, Action<> onComplete = {});
  bool Ready() const { return _ready; }  // prepared, or turning

  void SetFrontActive(bool active) const { _setFrontActive(active); }
  void SetBackActive(bool active) const { _setBackActive(active); }

  static constexpr auto Fields() {
    return FieldTable(Field("shade", &CardFlipper3D::_shade), Field("depth", &CardFlipper3D::_depth));
  }

 private:
  void Pose(float share);

  Ref<Graphic> _shade;  // darkens the card as it turns from the light
  float _depth = 600;   // to which it recedes

  Action<bool> _setFrontActive, _setBackActive, _setShadowActive;
  bool _ready = false;
  bool _isTurnedOver = false;
  Tween _turn;
};

}  // namespace vexmo::questions
