#include "ui/widgets/fields/ChatInputField.h"

namespace vexmo::ui {

const RegisterComponent<ChatInputField> registered("ChatInputField");

}  // namespace vexmo::ui
