/*
 * Describes one row of the theme list by the model and the place of its first theme.
 */
#pragma once

#include "social/editor/ThemeEditorViewModel.h"
#include "ui/lists/cells/CellDataKinds.h"

namespace vexmo::social {

struct ThemeRowCellData : ui::FixedCellData<350> {
  ThemeRowCellData(std::shared_ptr<const ThemeEditorViewModel> model, size_t first)
      : Model(std::move(model)), First(first) {}
  // Shared, so rows need no copies of the list.
  std::shared_ptr<const ThemeEditorViewModel> Model;
  size_t First;  // of its themes
};

}  // namespace vexmo::social
