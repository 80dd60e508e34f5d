/*
 * Colours a button's icon by whether what it would submit is valid.
 */
#pragma once

#include "engine/canvas/Button.h"
#include "engine/canvas/Image.h"

namespace vexmo::ui {

class VXChatSubmitButton : public Component {
 public:
  Action<> OnClick;

  // Changes the icon's tint and nothing else: the button is neither enabled nor disabled here, so
  // a listener of OnClick can't rely on the colour as a check.
  void SetValid(bool isValid) { _icon->SetColour(isValid ? _activeColor : _inactiveColor); }

  void Start() override;

  static constexpr auto Fields() {
    using B = VXChatSubmitButton;
    return FieldTable(Field("button", &B::_button), Field("icon", &B::_icon),
                      Field("inactiveColor", &B::_inactiveColor), Field("activeColor", &B::_activeColor));
  }

 private:
  Ref<Button> _button;
  Ref<Image> _icon;
  Colour _inactiveColor;
  Colour _activeColor;
};

}  // namespace vexmo::ui
