/*
 * Connects the button's click to the component's own OnClick at the start.
 */
#include "ui/widgets/fields/VXChatSubmitButton.h"

namespace vexmo::ui {

void VXChatSubmitButton::Start() {
  _button->OnClick.Add({this, [this] { OnClick(); }});
}

const Register<VXChatSubmitButton> registered;

}  // namespace vexmo::ui
