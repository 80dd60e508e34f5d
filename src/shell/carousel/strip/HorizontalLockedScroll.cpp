#include "engine/core/Clock.h"
#include "shell/carousel/strip/HorizontalScroll.h"

namespace vexmo::shell {

// Leaves a gesture that starts upright, by a finger or a wheel, to the list around it.
class HorizontalLockedScroll : public HorizontalScroll, public WheelHandler {
 public:
  bool TakesDrag(const PointerEvent& event) override { return event.IsAcross(); }

  void OnWheel(const PointerEvent& event, Vector2 notches) override {
    constexpr double pause = 0.25;  // between two gestures
    const double now = Clock::SinceStart();
    if (now - std::exchange(_lastWheel, now) > pause) _turnsAcross = std::abs(notches.x) > std::abs(notches.y);
    if (_turnsAcross) return Turn(notches.x);
    if (GameObject* list = pointer::TakerOf<WheelHandler>(Object().Parent()))
      pointer::Send<WheelHandler>(*list, [&](WheelHandler& handler) { handler.OnWheel(event, notches); });
  }

 private:
  double _lastWheel = -1;
  bool _turnsAcross = false;
};

const Register<HorizontalLockedScroll> registered;

}  // namespace vexmo::shell
