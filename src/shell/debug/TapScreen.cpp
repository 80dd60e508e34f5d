#include "engine/input/Input.h"
#include "shell/debug/DebugPanel.h"

namespace vexmo::shell {

namespace {

// Opens and closes the debug panel: four fingers, or F1 where there are none.
class TapScreen : public Component {
 public:
  void Update() override {
    const bool isGesture = Input::TouchCount() == 4 && !std::exchange(_hasActed, true);
    if (Input::TouchCount() == 0) _hasActed = false;
    if (isGesture || Input::WentDown(Key::F1)) DebugPanel::IsVisible() ? DebugPanel::Hide() : DebugPanel::Show();
  }

 private:
  bool _hasActed = false;
};

}  // namespace

const Register<TapScreen> registered;

}  // namespace vexmo::shell
