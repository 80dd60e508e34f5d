#pragma once

#include "engine/objects/GameObject.h"

namespace vexmo::ui {

// Makes room beside the field for the button that sends.
class ChatSubmitButtonController : public Component {
 public:
  void Start() override;

  static constexpr auto Fields() {
    return FieldTable(Field("submit", &ChatSubmitButtonController::_submitButton),
                      Field("field", &ChatSubmitButtonController::_inputField));
  }

 private:
  Ref<GameObject> _submitButton;
  Ref<GameObject> _inputField;
};

}  // namespace vexmo::ui
