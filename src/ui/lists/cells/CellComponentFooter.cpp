/*
 * Paints a footer row in its record's colour, or leaves it as it was without one.
 */
#include "ui/lists/cells/CellComponentFooter.h"

namespace vexmo::ui {

const RegisterComponent<CellComponentFooter> registered("CellComponentFooter");

void CellComponentFooter::Init() {
  if (_data) _background->SetColour(_data->BackgroundColor);
}

}  // namespace vexmo::ui
