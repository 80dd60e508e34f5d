/*
 * Lets divider and empty rows whose record asks for AutoHide shrink to nothing over half a second
 * and then switch off.
 */
#include "ui/lists/cells/GenericCells.h"

namespace vexmo::ui {

namespace {

// The list closes up as the row shrinks.
void HideRow(ListCell& cell, bool isWanted) {
  auto* element = cell.GetComponent<LayoutElement>();
  if (!element) return;
  // Comes before the check, as a reused cell may still be shrinking for its last record.
  Tween::StopAllOf(*element);
  if (!isWanted) return;
  Tween::Of(*element, &LayoutElement::MinSize, TweenValue(0), 0.5)
      .Ease(Ease::OutExpo)
      .Unscaled()
      .OnComplete({&cell, [&cell] { cell.Object().SetActive(false); }});
}

}  // namespace

void CellDivider::Init() { HideRow(*this, _data && _data->AutoHide); }
void CellEmpty::Init() { HideRow(*this, _data && _data->AutoHide); }

const Register<CellDivider, CellEmpty, CellEndFiller> registered;

}  // namespace vexmo::ui
