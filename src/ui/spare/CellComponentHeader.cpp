/*
 * Fills a header cell's text and background colour from its data, if any.
 */
#include "ui/spare/CellComponentHeader.h"

namespace vexmo::ui {

void CellComponentHeader::Init() {
  if (!_data) return;
  _headerText->Content = _data->HeaderText;
  _background->SetColour(_data->BackgroundColor);
}

const Register<CellComponentHeader> registered;

}  // namespace vexmo::ui
