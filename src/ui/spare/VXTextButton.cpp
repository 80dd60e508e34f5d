/*
 * Shows and hides a button through CustomActivate, and finds the label among its children when
 * none is set.
 */
#include "engine/canvas/Button.h"
#include "engine/canvas/Text.h"
#include "services/activation/CustomActivator.h"

namespace vexmo::ui {

// A plain button with its label at hand.
class VXTextButton : public Button {
 public:
  // Inside the class this member hides the type of the same name, hence the qualified name.
  Ref<vexmo::Text> Text;

  void Show(Action<> shown = {}) { services::CustomActivate(Object(), true, std::move(shown)); }

  void Hide() {
    // Click handlers do not outlast a Hide, so they must be added anew.
    OnClick.Clear();
    services::CustomActivate(Object(), false);
  }

  void CompleteTemplate() override {
    if (!Text) Text = Object().GetComponentInChildren<vexmo::Text>(true);
  }

  static constexpr auto Fields() { return ExtendFields<Button>(Optional("text", &VXTextButton::Text)); }
};

const Register<VXTextButton> registered;

}  // namespace vexmo::ui
