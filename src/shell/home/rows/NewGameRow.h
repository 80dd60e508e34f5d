/*
 * A list row that holds a `NewGameButton` and makes it usable whenever `Init` runs.
 */
#pragma once

#include "shell/home/HomeViewRows.h"
#include "shell/home/rows/NewGameButton.h"
#include "ui/lists/CellView.h"

namespace vexmo::shell {

template <class Data>
class NewGameRow : public ui::CellView<Data> {
 public:
  // Undoes the block that the button puts on itself before it opens its popup.
  void Init() override { ActivateButton(true); }
  void ActivateButton(bool isInteractable) { _newGameButton->SetInteractable(isInteractable); }

  static constexpr auto Fields() { return ExtendFields<ListCell>(Field("button", &NewGameRow::_newGameButton)); }

 protected:
  Ref<NewGameButton> _newGameButton;
};

class CellViewClassicHeader2 : public NewGameRow<HomeViewHeaderCellData2> {};

}  // namespace vexmo::shell
