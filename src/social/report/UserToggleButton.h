#pragma once

#include "account/VexmoUser.h"
#include "engine/canvas/Image.h"
#include "engine/core/Promise.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::social {

// A button that changes how the player stands to somebody else.
class UserToggleButton : public Component {
 public:
  Event<> OnToggled;  // a request has ended, well or not

  void SetUser(std::optional<account::VexmoUser> user);  // shows only for another player

  void Awake() override;

  static constexpr auto Fields() {
    return FieldTable(Field("image", &UserToggleButton::_image), Field("button", &UserToggleButton::_button));
  }

 protected:
  void Toggle();
  virtual Promise<account::VexmoUser> SendToggle() = 0;
  virtual void ShowState() = 0;  // as the friends module has it
  virtual void OnSettled() {}

  Ref<Image> _image;
  Ref<ui::VXButton> _button;
  std::optional<account::VexmoUser> _user;
};

}  // namespace vexmo::social
