#pragma once

#include "engine/canvas/Layout.h"

namespace vexmo::ui {

// Lets its object ask for what it likes, up to a limit.
class LayoutMaxSize : public LayoutElement {
 public:
  float MaxWidth = 0;
  float MaxHeight = 0;
  bool UseMaxWidth = false;
  bool UseMaxHeight = false;

  LayoutSize SizeAlong(Axis axis) const override;
  int LayoutPriority() const override { return _isAsking ? -1 : LayoutElement::LayoutPriority(); }

  static constexpr auto Fields() {
    using L = LayoutMaxSize;
    return ExtendFields<LayoutElement>(Field("maxWidth", &L::MaxWidth), Field("maxHeight", &L::MaxHeight),
                                       Field("useMaxWidth", &L::UseMaxWidth), Field("useMaxHeight", &L::UseMaxHeight));
  }

 private:
  mutable bool _isAsking = false;  // what the others on its object say
};

}  // namespace vexmo::ui
