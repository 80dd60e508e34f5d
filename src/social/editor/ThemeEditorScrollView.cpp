#include "social/editor/ThemeEditorScrollView.h"

#include "social/editor/AvatarItemRowCellData.h"
#include "social/editor/CellViewThemeRow.h"

namespace vexmo::social {

const RegisterComponent<ThemeEditorScrollView> registered("ThemeEditorScrollView");

void ThemeEditorScrollView::AddCells() {
  for (size_t first = 0; first < _model->Themes.size(); first += CellsPerRow) AddCell<ThemeRowCellData>(_model, first);
}

}  // namespace vexmo::social
