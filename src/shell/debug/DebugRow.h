/*
 * A row that has the controls for all kinds of option at once. Init leaves visible the ones that
 * suit the option it receives.
 */
#pragma once

#include "engine/canvas/Button.h"
#include "engine/canvas/InputField.h"
#include "shell/debug/DebugOption.h"
#include "ui/widgets/toggles/ToggleComponent.h"

namespace vexmo::shell {

// Shows one option, as a button, a switch or a field.
class DebugRow : public Component {
 public:
  // Call this once for a row, before it is used: each call adds the event handlers.
  void Init(DebugOption option);

  static constexpr auto Fields() {
    using R = DebugRow;
    return FieldTable(Field("label", &R::_label), Field("button", &R::_button), Field("arrow", &R::_arrow),
                      Field("switch", &R::_switch), Field("field", &R::_field), Field("fieldBox", &R::_fieldBox),
                      Field("value", &R::_value));
  }

 private:
  void ShowValue();
  void OnTapped();
  void OnTyped(std::string text);

  // Held by the row itself, since its getters, setters and commands run long after Init.
  DebugOption _option;
  Ref<Text> _label, _value;
  Ref<Button> _button;
  Ref<GameObject> _arrow, _fieldBox;
  Ref<ui::ToggleComponent> _switch;
  Ref<InputField> _field;
};

}  // namespace vexmo::shell
