#pragma once

#include "ui/views/UIViewController.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::shell {

// A button that opens the menu of new games.
class NewGameButton : public Component {
 public:
  void SetInteractable(bool isInteractable) { _button->SetInteractable(isInteractable); }

  void Start() override;

  static constexpr auto Fields() {
    using B = NewGameButton;
    return FieldTable(Field("button", &B::_button), Field("menu", &B::_menu), Field("fullScreen", &B::_isFullScreen));
  }

 private:
  void OnNewRandomGameButtonTapped();
  void OnGreeted(bool isTapped);
  Routine Beckon();

  Ref<ui::VXButton> _button;
  Ref<ui::UIViewController> _menu;
  bool _isFullScreen = false;  // else a popup, and the button rests until its row is filled again
};

}  // namespace vexmo::shell
