/*
 * Cuts the model's themes into rows of CellsPerRow.
 */
#include "social/editor/ThemeEditorScrollView.h"

#include "social/editor/AvatarItemRowCellData.h"
#include "social/editor/CellViewThemeRow.h"

namespace vexmo::social {

void ThemeEditorScrollView::AddCells() {
  // Seven themes give rows that start at 0, 3 and 6; no themes give no row.
  for (size_t first = 0; first < _model->Themes.size(); first += CellsPerRow) AddCell<ThemeRowCellData>(_model, first);
}

const Register<ThemeEditorScrollView> registered;

}  // namespace vexmo::social
