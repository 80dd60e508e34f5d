/*
 * Writes a header row's text and background from its record, and changes neither when there is
 * none.
 */
#include "ui/lists/cells/CellComponentHeader.h"

namespace vexmo::ui {

const RegisterComponent<CellComponentHeader> registered("CellComponentHeader");

void CellComponentHeader::Init() {
  if (!_data) return;
  _headerText->Content = _data->HeaderText;
  _background->SetColour(_data->BackgroundColor);
}

}  // namespace vexmo::ui
