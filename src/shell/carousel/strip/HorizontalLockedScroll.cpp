#include "shell/carousel/strip/HorizontalScroll.h"

namespace vexmo::shell {

// Leaves a gesture that starts upright to the list around it.
class HorizontalLockedScroll : public HorizontalScroll {
 public:
  bool TakesDrag(const PointerEvent& event) override { return event.IsAcross(); }
};

const Register<HorizontalLockedScroll> registered;

}  // namespace vexmo::shell
