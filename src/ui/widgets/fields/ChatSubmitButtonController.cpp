#include "ui/widgets/fields/ChatSubmitButtonController.h"

#include "engine/objects/ComponentClass.h"

namespace vexmo::ui {

const RegisterComponent<ChatSubmitButtonController> registered("ChatSubmitButtonController");

void ChatSubmitButtonController::Start() {
  _submitButton->SetActive(true);
  RectTransform& field = _inputField->Transform;
  field.SetOffsets(field.OffsetMin(), {-120, field.OffsetMax().y});
}

}  // namespace vexmo::ui
