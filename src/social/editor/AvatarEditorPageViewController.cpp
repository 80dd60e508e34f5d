/*
 * Fills a page of the editor with the colours and items of one avatar type and scrolls it to the
 * worn item. The page controller keeps the view model and hands it to the scroll view at each
 * refresh, so SetModel has to come before the first one. A tap goes the other way: it changes the
 * shared avatar, and the cells stay as they are until the next refresh.
 */
#include "social/editor/AvatarEditorPageViewController.h"

#include "social/editor/AvatarEditorViewController.h"
#include "social/editor/AvatarItemRowCellData.h"
#include "social/editor/ColorPickerCellData.h"

namespace vexmo::social {

namespace {

constexpr float RowStep = 355;

// One that a party level opens is shown, to be tried on; one that has to be won or bought is not.
bool IsHidden(const AvatarComponent* item) {
  return !item->ShowInEditor() || !Requirement::MeetRequirements(item->Requirements(), Condition::UnlockManager);
}

}  // namespace

// Gathers what the avatars in the cells wear besides the item on offer: the current items of the
// preview types, then the base components.
CosmeticsAvatarPublicData AvatarEditorScrollView::PreviewAvatar() const {
  CosmeticsAvatarPublicData preview = _model->Avatar->GetCurrentItemsByTypes(_model->PreviewComponentTypes);
  for (const auto& entry : _model->Avatar->GetCurrentBaseAvatarData().Components) Add(preview, entry);
  return preview;
}

void AvatarEditorScrollView::AddCells() {
  const AvatarComponentType& type = *_model->Type;
  // With nothing of this type worn, an entry that has only the type's name stands in, so the rows
  // always get a value for Worn.
  const CosmeticComponentPublicData worn =
      _model->Avatar->GetCurrentComponentFromType(type).value_or(CosmeticComponentPublicData{type.Name()});

  if (const auto* palette = type.Palette()) {
    auto& row = AddCell<ColorPickerCellData>();
    row.ColorChanged = {this, &AvatarEditorScrollView::CellViewSelected};
    row.Worn = worn;
    row.Colors = palette->GetAllColors(false);
    row.Selected = palette->GetAvatarColor(worn.cID);
    // A worn colour that the palette doesn't know leaves nothing selected, so the type's default
    // is marked instead.
    if (!row.Selected) row.Selected = type.DefaultColor();
  }

  auto items = type.GetAllAvatarComponents(false, false);
  std::erase_if(items, IsHidden);
  const CosmeticsAvatarPublicData preview = PreviewAvatar();
  for (size_t first = 0; first < items.size(); first += CellsPerRow) {
    auto& row = AddCell<AvatarItemRowCellData>();
    row.CellSelected = {this, &AvatarEditorScrollView::CellViewSelected};
    row.First = first;
    row.Worn = worn;
    row.Preview = preview;
    // The end is capped for a last row that isn't full. With three cells in a row and eight items,
    // the rows begin at 0, 3 and 6, and the last ends at min(9, 8) and holds two.
    row.Items.assign(items.begin() + first, items.begin() + std::min(first + CellsPerRow, items.size()));
  }
}

// A tap only dresses the avatar. The editor hears of that and has the list built anew.
void AvatarEditorScrollView::CellViewSelected(const CosmeticComponentPublicData& entry) {
  if (!entry.iID) return;  // a colour, and nothing that could take it
  if (const auto* page = Object().GetComponentInParents<AvatarEditorPageViewController>())
    AvatarEditorViewController::PlayAudio(page->GetAvatarTypeIndex());
  _model->Avatar->SetAvatarComponent(entry);
}

void AvatarEditorScrollView::GoToSelected() {
  const auto worn = _model->Avatar->GetCurrentComponentFromType(*_model->Type);
  const auto& items = _model->Type->Components();
  const auto found = std::ranges::find_if(items, [&](const auto& item) { return worn && worn->iID == item->Name(); });
  const size_t row = found == items.end() ? 0 : size_t(found - items.begin()) / CellsPerRow;
  // The outer max has the last word, so a negative ScrollSize still gives 0, the top.
  Scroller().SetScrollPosition(std::max(0.f, std::min(float(row) * RowStep, Scroller().ScrollSize())));
}

void AvatarEditorPageViewController::Awake() {
  OnWillShow.Add({this, [this] { RefreshScroller(true); }});
}

void AvatarEditorPageViewController::SetModel(const ui::ViewModelRef& viewModel) {
  // A model of another kind is ignored and the page keeps the one it has.
  if (const auto model = ui::ModelAs<AvatarEditorPageViewModel>(viewModel)) _viewModel = model;
}

// Gives the index that PlayAudio expects, which is the enum's value less one because NotSet takes
// 0. Eyes is 2 and gives 1, a beard shares the 3 of hair, and a type that isn't in the table gives
// 4. Without a model the result is -1, which plays nothing.
int AvatarEditorPageViewController::GetAvatarTypeIndex() const {
  using enum AvatarType;
  constexpr std::pair<std::string_view, AvatarType> kinds[] = {
      {"Face", Face}, {"Eyes", Eyes}, {"Mouth", Mouth}, {"Hair", Hair}, {"Beard", Hair}};
  if (!_viewModel) return int(NotSet) - 1;
  for (const auto& [name, kind] : kinds)
    if (name == _viewModel->Type->Name()) return int(kind) - 1;
  return int(Hat) - 1;
}

void AvatarEditorPageViewController::RefreshScroller(bool gotoSelected) {
  _scroller->Init(_viewModel);
  // Init comes first, so that the position is set on the list it has built.
  if (gotoSelected) _scroller->GoToSelected();
}

const Register<AvatarEditorScrollView, AvatarEditorPageViewController> registered;

}  // namespace vexmo::social
