#include "shell/carousel/strip/HorizontalScroll.h"

namespace vexmo::shell {

// Leaves a gesture that starts upright, and the upright part of the wheel, to the list around it.
class HorizontalLockedScroll : public HorizontalScroll, public WheelHandler {
 public:
  bool TakesDrag(const PointerEvent& event) override { return event.IsAcross(); }

  void OnWheel(const PointerEvent& event, Vector2 notches) override {
    Turn(notches.x);
    if (GameObject* list = pointer::TakerOf<WheelHandler>(Object().Parent()); list && notches.y != 0)
      pointer::Send<WheelHandler>(*list, [&](WheelHandler& handler) { handler.OnWheel(event, {0, notches.y}); });
  }
};

const Register<HorizontalLockedScroll> registered;

}  // namespace vexmo::shell
