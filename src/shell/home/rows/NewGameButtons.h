/*
 * A button that opens a menu, and the list rows that hold one. The button blocks itself when its
 * menu opens as a popup, and `NewGameRow::Init` frees it again, so the two depend on each other: a
 * row that overrides `Init` has to call the base.
 */
#pragma once

#include "shell/home/HomeViewRows.h"
#include "ui/lists/CellView.h"
#include "ui/views/UIViewController.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::shell {

// A button that opens the menu of new games.
class NewGameButton : public Component {
 public:
  void SetInteractable(bool isInteractable) { _button->SetInteractable(isInteractable); }

  void Start() override { _button->OnClick.Add({this, &NewGameButton::OnNewRandomGameButtonTapped}); }

  static constexpr auto Fields() {
    using B = NewGameButton;
    return FieldTable(Field("button", &B::_button), Field("menu", &B::_menu), Field("fullScreen", &B::_isFullScreen));
  }

 private:
  void OnNewRandomGameButtonTapped();

  Ref<ui::VXButton> _button;
  Ref<ui::UIViewController> _menu;
  bool _isFullScreen = false;  // else a popup, and the button rests until its row is filled again
};

// Works for whatever data type a row has, as it reads nothing from the data.
template <class Data>
class NewGameRow : public ui::CellView<Data> {
 public:
  void Init() override { ActivateButton(true); }
  // Public, so that code outside the row can block or free the button as well.
  void ActivateButton(bool isInteractable) { _newGameButton->SetInteractable(isInteractable); }

  static constexpr auto Fields() { return ExtendFields<ListCell>(Field("button", &NewGameRow::_newGameButton)); }

 protected:
  Ref<NewGameButton> _newGameButton;
};

class CellViewClassicHeader2 : public NewGameRow<HomeViewHeaderCellData2> {};

}  // namespace vexmo::shell
