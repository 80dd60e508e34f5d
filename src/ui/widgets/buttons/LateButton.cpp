#include "engine/canvas/CanvasGroup.h"
#include "engine/core/DelayedCall.h"

namespace vexmo::ui {

namespace {

// Takes no tap in its first moments. For a button that costs something and comes up while the player is tapping, or for
// the price on one that is free at other times.
class LateButton : public Component {
 public:
  void OnEnable() override {
    _group->TakesTouches = false;
    _wait = CallAfter(_seconds, [this] { _group->TakesTouches = true; });
  }
  void OnDisable() override {
    _wait.Cancel();
    if (_group) _group->TakesTouches = true;  // it may have gone first
  }

  static constexpr auto Fields() {
    return FieldTable(Field("group", &LateButton::_group), Field("seconds", &LateButton::_seconds));
  }

 private:
  Ref<CanvasGroup> _group;
  float _seconds = 1;
  DelayedCall _wait;
};

const RegisterComponent<LateButton> registered("LateButton");

}  // namespace

}  // namespace vexmo::ui
