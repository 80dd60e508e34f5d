/*
 * Declares a component that holds a reference to an input field.
 */
#pragma once

#include "engine/canvas/InputField.h"

namespace vexmo::ui {

class ChatInputField : public Component {
 public:
  // The type is qualified because the member bears the same name.
  Ref<vexmo::InputField> InputField;

  static constexpr auto Fields() { return FieldTable(Field("input", &ChatInputField::InputField)); }
};

}  // namespace vexmo::ui
