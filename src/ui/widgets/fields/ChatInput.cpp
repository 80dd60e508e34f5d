/*
 * Registers three chat components by name and holds the start of two: one makes room beside the
 * input for the send button, the other connects its button's click.
 */
#include "ui/widgets/fields/ChatInput.h"

namespace vexmo::ui {

const RegisterComponent<ChatInputField> chatInputField("ChatInputField");
const RegisterComponent<ChatSubmitButtonController> chatSubmitButtonController("ChatSubmitButtonController");
const RegisterComponent<VXChatSubmitButton> vxChatSubmitButton("VXChatSubmitButton");

void ChatSubmitButtonController::Start() {
  _submitButton->SetActive(true);
  RectTransform& field = _inputField->Transform;
  field.SetOffsets(field.OffsetMin(), {-120, field.OffsetMax().y});
}

void VXChatSubmitButton::Start() {
  _button->OnClick.Add({this, [this] { OnClick(); }});
}

}  // namespace vexmo::ui
