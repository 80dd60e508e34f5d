#include "ui/lists/cells/GenericCells.h"

#include "services/texts/ScriptLocalization.h"

namespace vexmo::ui {

const RegisterComponent<CellLoaderSmall> cellLoaderSmall("CellLoaderSmall");
const RegisterComponent<CellComponentHeader> cellComponentHeader("CellComponentHeader");
const RegisterComponent<CellComponentFooter> cellComponentFooter("CellComponentFooter");
const RegisterComponent<CellDivider> cellDivider("CellDivider");
const RegisterComponent<CellEmpty> cellEmpty("CellEmpty");
const RegisterComponent<CellEndFiller> cellEndFiller("CellEndFiller");

namespace {

// The list closes up as the row shrinks.
void HideRow(ListCell& cell, bool isWanted) {
  auto* element = cell.GetComponent<LayoutElement>();
  if (!element) return;
  Tween::StopAllOf(*element);
  if (!isWanted) return;
  Tween::Of(*element, &LayoutElement::MinSize, TweenValue(0), 0.5)
      .Ease(Ease::OutExpo)
      .Unscaled()
      .OnComplete({&cell, [&cell] { cell.Object().SetActive(false); }});
}

}  // namespace

void CellLoaderSmall::Init() {
  if (!_data) return;
  if (auto* element = GetComponent<LayoutElement>(); element && _data->IgnoreLayout)
    element->IgnoresLayout = *_data->IgnoreLayout;
  const std::string& text = _data->LoaderText;
  _loader->SetActiveWithText(true, text.empty() ? services::ScriptLocalization::GENERAL_LOADING_NO_FULL_STOPS() : text,
                             true);
}

void CellComponentHeader::Init() {
  if (!_data) return;
  _headerText->Content = _data->HeaderText;
  _background->SetColour(_data->BackgroundColor);
}

void CellComponentFooter::Init() {
  if (_data) _background->SetColour(_data->BackgroundColor);
}

void CellDivider::Init() { HideRow(*this, _data && _data->AutoHide); }
void CellEmpty::Init() { HideRow(*this, _data && _data->AutoHide); }

}  // namespace vexmo::ui
