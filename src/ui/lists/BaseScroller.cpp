/*
 * Turns a model into rows and keeps the ListView at the same place while they change. Rebuild
 * either builds at once or, under a held finger, marks the work as due for LateUpdate. Build has
 * the subclass fill _cellDataList, sets the heights, switches the loader and then reloads the list
 * at the row that PlaceAmong found. The ListView, given this object as its source in Awake, gets
 * its count, heights and cells from that same vector.
 */
#include "ui/lists/BaseScroller.h"

#include "engine/input/Input.h"
#include "platform/ScreenReader.h"

namespace vexmo::ui {

namespace {

// An object counts as below itself, so a read item that is the row's own root still finds its row.
bool IsBelow(const GameObject& object, const GameObject& other) {
  const GameObject* above = &object;
  while (above && above != &other) above = above->Parent();
  return above;
}

// Which of the rows with its key it is.
std::ptrdiff_t Rank(const std::vector<CellDataRef>& rows, size_t row) {
  const std::string key = rows[row]->Key();
  return std::count_if(rows.begin(), rows.begin() + std::ptrdiff_t(row),
                       [&](const CellDataRef& each) { return each->Key() == key; });
}

// Counts the rank down on matching keys alone, since && skips the decrement on the others. With
// rank 1 in the keys b, a, c, a, the search for a passes row 1 and returns row 3.
std::optional<int> Find(const std::vector<CellDataRef>& rows, const std::string& key, std::ptrdiff_t rank) {
  for (size_t row = 0; row < rows.size(); ++row)
    if (rows[row]->Key() == key && rank-- == 0) return int(row);
  return {};
}

}  // namespace

void ScrollerBase::Awake() {
  _scroller->SetSource(*this);
  auto& reader = platform::ScreenReader::Get();
  if (!reader.IsEnabled()) return;
  reader.ItemRead.Add({this, &ScrollerBase::ScrollToReadItem});
  reader.ModeChanged.Add({this, &ScrollerBase::StopFollowingReader});
}

void ScrollerBase::OnDestroy() {
  // Set first, so that a Rebuild from here on returns before it touches the list.
  _isDestroying = true;
  if (_scroller) _scroller->ClearAll();
  _cellDataList.clear();
  StopFollowingReader(false);
  platform::ScreenReader::Get().ModeChanged.Remove({this, &ScrollerBase::StopFollowingReader});
}

void ScrollerBase::ScrollToReadItem(GameObject& item) {
  if (!IsBelow(item, _scroller->Object())) return;
  const ListCell* cell = _scroller->FindCell([&](const ListCell& each) { return IsBelow(item, each.Object()); });
  if (cell) ScrollToElement(cell->DataIndex, 0.5f, 0, {}, 0.5);
}

void ScrollerBase::StopFollowingReader(bool) {
  platform::ScreenReader::Get().ItemRead.Remove({this, &ScrollerBase::ScrollToReadItem});
}

void ScrollerBase::Rebuild() {
  if (_isDestroying) return;
  // An empty list has no row to tap, so it is built even under a finger.
  _isRebuildDue = Input::IsHeld() && !_cellDataList.empty();
  if (!_isRebuildDue) return Build();
  // The wait hides only the loader's sign; its room stays, because closing it would move the rows
  // under the finger.
  if (_loaderController && !_loaderController->CanUpdateCells()) _loaderController->SetLoading(false, true);
}

void ScrollerBase::LateUpdate() {
  if (_isRebuildDue && !Input::IsHeld()) Rebuild();
}

void ScrollerBase::Build() {
  _currentScrollPosY = _scroller->ScrollPosition();
  // The old records are kept until PlaceAmong has compared them with the new ones.
  const auto before = std::exchange(_cellDataList, {});
  AddCells();
  PrepareCells();
  TryAddLoader();
  const auto [row, offset] = PlaceAmong(before);  // now that the loader's room has come or gone
  _scroller->ReloadAt(row, offset);
  OnContentUpdated();
}

std::pair<int, float> ScrollerBase::PlaceAmong(const std::vector<CellDataRef>& rowsBefore) const {
  const float position = _scroller->ScrollPosition();
  if (position <= 0) return {0, position};  // what comes in at the top of the list shall be seen
  // Stands if no row in sight survives: the same position, measured from row 0.
  std::pair<int, float> place{0, position};
  float nearest = std::numeric_limits<float>::infinity();
  for (const ListCell* cell : _scroller->ActiveCells()) {
    const auto row = size_t(cell->DataIndex);
    if (row >= rowsBefore.size()) continue;
    // How far the view's top lies below the row's top, negative for a row that starts further
    // down. With position 500 and a view 800 high, a row at 700 gives -200 and a distance of 200
    // from the middle, while one at 850 gives -350 and 50, so the second wins.
    const float offset = position - _scroller->PositionOf(int(row));
    const float distance = std::abs(offset + _scroller->VisibleSize() / 2);
    if (distance >= nearest) continue;
    if (const auto now = Find(_cellDataList, rowsBefore[row]->Key(), Rank(rowsBefore, row))) {
      place = {*now, offset};
      nearest = distance;
    }
  }
  return place;
}

bool ScrollerBase::ShouldAddLoader() const {
  const auto model = ModelAs<ILoadableModel>(ModelOrDefault());
  return model && !model->IsFullyLoaded();
}

void ScrollerBase::TryAddLoader() {
  const bool isNeeded = ShouldAddLoader();
  if (isNeeded && !_loaderController) {
    _loaderController = _scroller->Object().AddComponent<ScrollLoader>();
    _loaderController->Init(*_scroller, *_source);
  }
  // Called even when the need hasn't changed, since Rebuild may have hidden the sign, which this
  // shows again.
  if (_loaderController) _loaderController->SetLoading(isNeeded, false);
}

void ScrollerBase::PrepareCells() {
  for (const CellDataRef& cellData : _cellDataList) cellData->SetHeight();
}

int ScrollerBase::GetNumberOfCells(ListView&) { return static_cast<int>(_cellDataList.size()); }
float ScrollerBase::GetCellViewSize(ListView&, int dataIndex) {
  return _cellDataList.at(static_cast<size_t>(dataIndex))->GetHeight(true);
}
ListCell* ScrollerBase::GetCellView(ListView& list, int dataIndex, int) {
  return ScrollerExtensions::GetCellViewByDataType(list, *_source, _cellDataList.at(static_cast<size_t>(dataIndex)));
}

float ScrollerBase::GetAllCellsViewSize() const {
  float size = 0;
  // Uses the heights stored by the last SetHeight, and leaves out the list's padding.
  for (const CellDataRef& cellData : _cellDataList) size += cellData->GetHeight(false);
  return size;
}

void ScrollerBase::ScrollToTop() {
  ScrollerExtensions::ScrollTo(*_scroller, 0, 0.5, 0);
  platform::ScreenReader::Get().FocusTop();
}

void ScrollerBase::ScrollToElement(int dataIndex, float scrollerOffset, int cellOffset, const Action<>& jumpComplete,
                                   double tweenTime) {
  _scroller->JumpTo(dataIndex, {.scrollerOffset = scrollerOffset,
                                .cellOffset = static_cast<float>(cellOffset),
                                .ease = Ease::OutQuart,
                                .seconds = tweenTime,
                                .onComplete = jumpComplete});
}

void ScrollerBase::AddSubHeader(const std::string& headerText, const Colour& backgroundColor,
                                const std::optional<Colour>& textColor) {
  // The vector shares ownership of the record, so the reference holds while the fields are filled
  // in; the height follows in PrepareCells.
  auto& header = AddCell<SubHeaderCellData>();
  header.HeaderText = headerText;
  header.Color = backgroundColor;
  header.HeaderColor = textColor;
}

void ScrollerBase::AddComponentHeader(const std::string& headerText, const Colour& backgroundColor) {
  auto& header = AddCell<ComponentHeaderCellData>();
  header.HeaderText = headerText;
  header.BackgroundColor = backgroundColor;
}

void ScrollerBase::AddComponentFooter(const Colour& backgroundColor) {
  AddCell<ComponentFooterCellData>().BackgroundColor = backgroundColor;
}

void ScrollerBase::AddFacebookLoginCell(const Action<bool>& onComplete) {
  AddCell<FacebookLoginCellData>().OnLoginCompleteCallback = onComplete;
}

}  // namespace vexmo::ui
