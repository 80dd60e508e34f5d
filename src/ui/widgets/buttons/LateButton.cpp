#include "engine/canvas/CanvasGroup.h"
#include "engine/core/DelayedCall.h"

namespace vexmo::ui {

namespace {

// Takes no tap in its first moments. For a button that costs something and comes up while the player is tapping.
class LateButton : public Component {
 public:
  void OnEnable() override {
    GetComponent<CanvasGroup>()->TakesTouches = false;
    _wait = CallAfter(_seconds, [this] { GetComponent<CanvasGroup>()->TakesTouches = true; });
  }
  void OnDisable() override { _wait.Cancel(); }

  static constexpr auto Fields() { return FieldTable(Field("seconds", &LateButton::_seconds)); }

 private:
  float _seconds = 1;
  DelayedCall _wait;
};

const RegisterComponent<LateButton> registered("LateButton");

}  // namespace

}  // namespace vexmo::ui
