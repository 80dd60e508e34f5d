#pragma once

#include "shell/carousel/strip/HorizontalScroll.h"

namespace vexmo::shell {

// Leaves a gesture that starts upright to the list around it.
class HorizontalLockedScroll : public HorizontalScroll {
 public:
  void OnDragReady(const PointerEvent& event) override;
  void OnDragStart(const PointerEvent& event) override;
  void OnDrag(const PointerEvent& event) override;
  void OnDragEnd(const PointerEvent& event) override;

 private:
  bool _routeToParent = false;
};

}  // namespace vexmo::shell
