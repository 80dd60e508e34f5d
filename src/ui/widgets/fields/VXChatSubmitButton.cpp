#include "ui/widgets/fields/VXChatSubmitButton.h"

namespace vexmo::ui {

const RegisterComponent<VXChatSubmitButton> registered("VXChatSubmitButton");

void VXChatSubmitButton::Start() {
  _button->OnClick.Add({this, [this] { OnClick(); }});
}

}  // namespace vexmo::ui
