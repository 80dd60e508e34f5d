#pragma once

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

}  // namespace vexmo::ui
