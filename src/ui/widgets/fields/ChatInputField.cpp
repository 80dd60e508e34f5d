/*
 * Registers the chat input component, which has no behaviour of its own.
 */
#include "ui/widgets/fields/ChatInputField.h"

namespace vexmo::ui {

const Register<ChatInputField> registered;

}  // namespace vexmo::ui
