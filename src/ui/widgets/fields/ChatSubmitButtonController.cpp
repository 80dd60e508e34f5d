/*
 * Switches the send button on at the start and draws in the input's right edge beside it.
 */
#include "engine/objects/ComponentClass.h"
#include "engine/objects/GameObject.h"

namespace vexmo::ui {

// Makes room beside the field for the button that sends.
class ChatSubmitButtonController : public Component {
 public:
  void Start() override {
    _submitButton->SetActive(true);
    RectTransform& field = _inputField->Transform;
    // The right offset is set outright, not subtracted, so the edge ends 120 units inside its
    // anchor whatever it was before. The other three edges keep theirs.
    field.SetOffsets(field.OffsetMin(), {-120, field.OffsetMax().y});
  }

  static constexpr auto Fields() {
    return FieldTable(Field("submit", &ChatSubmitButtonController::_submitButton),
                      Field("field", &ChatSubmitButtonController::_inputField));
  }

 private:
  Ref<GameObject> _submitButton;
  Ref<GameObject> _inputField;
};

const Register<ChatSubmitButtonController> registered;

}  // namespace vexmo::ui
