#pragma once

#include "ui/widgets/fields/VXInputField.h"

namespace vexmo::social {

// The local player's name, which a tap lets them change.
class UsernameEditor : public Component {
 public:
  void Show();  // the name as it stands, unless the player is typing another

  void Awake() override;

  static constexpr auto Fields() {
    return FieldTable(Field("input", &UsernameEditor::_usernameInput),
                      Field("editIcon", &UsernameEditor::_usernameEditIcon));
  }

 private:
  void OnUserNameEdit();
  void OnUsernameEdited(std::string typed);

  Ref<ui::VXInputField> _usernameInput;
  Ref<GameObject> _usernameEditIcon;
};

}  // namespace vexmo::social
