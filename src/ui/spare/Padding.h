#pragma once

#include "engine/canvas/LayoutGroup.h"

namespace vexmo::ui {

// Distances as the shop's files name them.
struct Padding {
  int Left = 0;
  int Right = 0;
  int Top = 0;
  int Bottom = 0;

  Insets ToRectOffset() const;

  static constexpr auto Fields() {
    return FieldTable(Field("Left", &Padding::Left), Field("Right", &Padding::Right), Field("Top", &Padding::Top),
                      Field("Bottom", &Padding::Bottom));
  }
};

}  // namespace vexmo::ui
