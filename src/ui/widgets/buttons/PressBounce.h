#pragma once

#include "engine/input/PointerHandlers.h"
#include "engine/motion/Tween.h"

namespace vexmo::ui {

// A press shrinks an object a little, letting go springs it back.
class PressBounce {
 public:
  static float ShrinkBy(const GameObject& object);  // 20 units of its longer side, at most 8 %

  void Down(GameObject& object);
  void Up(GameObject& object);  // once for each press: the click may have started a motion of its own

 private:
  void ScaleTo(GameObject& object, float scale);

  Tween _tweener;
  bool _isDown = false;
};

// Gives any object the feel of a button.
class BouncePress : public Component,
                    public PointerDownHandler,
                    public PointerUpHandler,
                    public PointerExitHandler,
                    public ClickHandler {
 public:
  void OnPointerDown(const PointerEvent&) override { _bounce.Down(Object()); }
  void OnPointerUp(const PointerEvent&) override { _bounce.Up(Object()); }
  void OnPointerExit(const PointerEvent&) override { _bounce.Up(Object()); }
  void OnPointerClick(const PointerEvent&) override { _bounce.Up(Object()); }

 private:
  PressBounce _bounce;
};

}  // namespace vexmo::ui
