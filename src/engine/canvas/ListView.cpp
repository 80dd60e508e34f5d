/*
 * Shows a column of rows with cell objects only for those in view. ReloadTo asks the source for
 * the number of rows and their heights, MeasureFrom turns these into running starts, and ShowRows
 * finds the visible range from the scroll position, recycles cells outside it and has the source
 * fill new ones. The cells are a gapless run of rows beginning at _first, with an empty entry
 * where a row has no cell. LateUpdate repeats this each frame and takes in heights that cells
 * changed themselves.
 */
#include "engine/canvas/ListView.h"

#include <algorithm>

#include "engine/objects/Register.h"
#include "engine/objects/Template.h"

namespace vexmo {

// Scroll() may run this early and it may run again later, so a ScrollView is added only where
// there is none.
void ListView::CompleteTemplate() {
  if (!GetComponent<ScrollView>()) Object().AddComponent<ScrollView>();
  GetComponent<ScrollView>()->CompleteTemplate();
}

// A list may be filled before it is first shown.
ScrollView& ListView::Scroll() const {
  if (!_scroll) {
    const_cast<ListView*>(this)->CompleteTemplate();
    _scroll = GetComponent<ScrollView>();
    RectTransform& content = _scroll->Content().Transform;
    // Hangs the content from its top edge, so a change of its height moves the lower end and not
    // the rows.
    content.AnchorMin.y = content.AnchorMax.y = content.Pivot.y = 1;
  }
  return *_scroll;
}

void ListView::ReloadTo(const Destination& destination) {
  // A cell that is being filled may ask for a reload. Emptying _cells now would pull them from
  // under ShowRows, so LateUpdate does it.
  if (_isShowing) {
    _reloadsTo = destination;
    return;
  }
  // Recycle puts cells at the front of the store and GetCellView takes from the front. Rows 4, 5,
  // 6 are recycled as 6, 5, 4 and lie ready as 4, 5, 6.
  std::ranges::reverse(_cells);  // so that each row gets its own cell again
  for (const auto& cell : std::exchange(_cells, {})) Recycle(cell);
  // Once the owner of the source has gone the count is 0, and the plain pointer isn't touched.
  const int count = _source && _sourceOwner ? std::max(0, _source->GetNumberOfCells(*this)) : 0;
  _sizes.resize(static_cast<size_t>(count));
  // Negative heights become 0, since -1 is kept for Hidden.
  for (int i = 0; i < count; ++i) _sizes[static_cast<size_t>(i)] = std::max(0.f, _source->GetCellViewSize(*this, i));
  MeasureFrom(0);
  // The starts must be measured by now. Reload sets only the share and ReloadAt only row and
  // offset; the unused parts add 0.
  SetScrollPosition(destination.share * ScrollSize() + PositionOf(destination.row) + destination.offset);
}

// Starts up to and including index stay as they are. Heights 50, hidden, 30 with spacing 10 give
// the starts 0, 60, 60, 100; the content is 90, without the gap after the last row. An index equal
// to the number of rows renews only the content height and the places.
void ListView::MeasureFrom(int index) {
  _starts.resize(_sizes.size() + 1);
  for (size_t i = static_cast<size_t>(index); i < _sizes.size(); ++i)
    _starts[i + 1] = _starts[i] + (_sizes[i] == Hidden ? 0 : _sizes[i] + _spacing);
  const float rows = static_cast<float>(_starts.back()) - (_starts.back() > 0 ? _spacing : 0);
  Scroll().Content().Transform.SetHeight(rows + _padding.top + _padding.bottom);
  Place();
}

// Whoever changes it scrolls along, so the rows rest where they are seen.
void ListView::SetPadding(const Insets& padding) {
  const float way = padding.top - std::exchange(_padding, padding).top;
  const auto move = [this](float by) {
    for (const auto& cell : _cells)
      if (cell) cell->_top += by;
  };
  // Place compares _top with the new start less the scroll position, which hasn't followed yet.
  // Shifting _top by the same way keeps that from looking like a leap; afterwards it goes back, as
  // the caller's scrolling will cancel the shift.
  move(way);
  MeasureFrom(static_cast<int>(_sizes.size()));
  move(-way);
}

void ListView::SetScrollPosition(float position) {
  // Only the lower end is limited here. ShowRows follows at once, so the rows fit the new position
  // without waiting for LateUpdate.
  Scroll().SetPosition({Scroll().Position().x, std::min(position, ScrollSize())});
  ShowRows();
}

int ListView::IndexAt(float position) const {
  // Finds the first start beyond the position; the row before it is the one there. The last entry
  // is left out, so a position past the end gives the last row. Of starts 0, 60, 60, 100, position
  // 60 gives row 2, passing over the hidden row 1.
  const auto next = std::upper_bound(_starts.begin(), _starts.end() - 1, double{position - _padding.top});
  return std::max(0, static_cast<int>(next - _starts.begin()) - 1);
}

float ListView::PositionOf(int dataIndex) const {
  // Row 0 gives 0 rather than its start, so that the top padding comes into view with it.
  return dataIndex <= 0 ? 0 : StartOf(std::min(dataIndex, NumberOfCells()));
}

void ListView::ShowRows() {
  // Filling a cell can lead back here by scrolling or a change of the rect; the run under way goes
  // on alone.
  if (_isShowing) return;
  _isShowing = true;
  const float top = ScrollPosition();
  const int first = IndexAt(top);
  // The 0.1 keeps out a row that only touches the lower edge: with rows of 50 in a view of 100,
  // 99.9 lies in row 1, but 100 would already be row 2.
  const int end = _sizes.empty() ? 0 : IndexAt(top + VisibleSize() - 0.1f) + 1;
  // Cells leave before new ones are made, so that these can use them again.
  while (!_cells.empty() && _first < first) {
    const auto cell = _cells.front();
    _cells.pop_front();
    ++_first;
    Recycle(cell);
  }
  while (!_cells.empty() && _first + static_cast<int>(_cells.size()) > end) {
    const auto cell = _cells.back();
    _cells.pop_back();
    Recycle(cell);
  }
  // After a far jump nothing is left, and the run begins anew at the first visible row.
  if (_cells.empty()) _first = first;
  // Rows added above go to the back and rows added below to the front, so the order of the objects
  // follows that of the rows. Empty entries are kept too, or _first would no longer tell which row
  // a cell shows.
  while (_first > first) {
    _cells.push_front(MakeCell(--_first));
    if (_cells.front()) _cells.front()->Object().MoveToBack();
  }
  while (_first + static_cast<int>(_cells.size()) < end) {
    _cells.push_back(MakeCell(_first + static_cast<int>(_cells.size())));
    if (_cells.back()) _cells.back()->Object().MoveToFront();
  }
  _isShowing = false;
}

Ref<ListCell> ListView::MakeCell(int index) {
  if (!_sourceOwner || index >= NumberOfCells() || _sizes[static_cast<size_t>(index)] == Hidden) return nullptr;
  Ref<ListCell> cell;
  // Tells GetCellView, which the source calls from inside GetCellView, whose height the cell gets.
  _made = index;
  Guarded([&] { return fmt::format("{} row {}", Origin(), index); },
          [&] { cell = _source->GetCellView(*this, index, index); });
  if (!cell) return nullptr;
  cell->CellIndex = cell->DataIndex = index;
  Place(*cell);
  return cell;
}

ListCell& ListView::GetCellView(const ListCell& original, const std::string& key) {
  const std::string& kind = original.CellIdentifier.empty() ? original.Name() : original.CellIdentifier;
  auto& unused = _recycled[kind];
  std::erase_if(unused, [](const Ref<ListCell>& each) { return !each; });
  // A cell that last showed this key is preferred, as it may still hold the right content;
  // otherwise the one at the front is taken, and a new one is made only when the store of this
  // kind is empty.
  auto known = std::ranges::find_if(unused, [&](const Ref<ListCell>& each) { return each->Key == key; });
  if (known == unused.end()) known = unused.begin();
  Ref<ListCell> cell;
  if (known != unused.end()) {
    cell = *known;
    unused.erase(known);
  }
  if (!cell) {
    cell = Instantiate(original, &Scroll().Content());
    // Kept on the cell, so Recycle returns it to the same store even if its identifier changes.
    cell->_kind = kind;
  }
  cell->Key = key;
  // A used cell still has the height of its former row, which HearSizes would take for a change of
  // this one. Outside ShowRows _made doesn't belong to the request, so the height is left alone.
  if (auto* element = cell->GetComponent<LayoutElement>(); element && _isShowing)
    element->MinSize.y = _sizes[static_cast<size_t>(_made)];
  cell->Object().SetActive(true);
  return *cell;
}

void ListView::Recycle(const Ref<ListCell>& cell) {
  if (!cell) return;
  OnCellWillRecycle(*cell);
  // The handler may have destroyed the cell, so it is looked at again.
  if (!cell) return;
  cell->Object().SetActive(false);
  cell->CellIndex = cell->DataIndex = -1;
  _recycled[cell->_kind].push_front(cell);
}

void ListView::Place() {
  for (const auto& cell : _cells)
    if (cell) Place(*cell);
}

void ListView::Place(ListCell& cell) const {
  if (!LayoutGroup::HasMember(cell.Object())) return;
  RectTransform& rect = cell.Transform();
  const float start = StartOf(cell.DataIndex), size = std::max(0.f, _sizes[static_cast<size_t>(cell.DataIndex)]);
  // Anchored to the top edge over the full width, with y pointing up: a row at 60 with height 30
  // reaches from -60 down to -90.
  rect.AnchorMin = {0, 1};
  rect.AnchorMax = {1, 1};
  rect.SetOffsets({_padding.left, -start - size}, {-_padding.right, -start});
  // _top is where the cell stood in the view at the last LateUpdate, or where its former row stood
  // if it was used before.
  if (std::abs(cell._top - (start - ScrollPosition())) > LayoutGroup::Leap) cell.Object().StandAnew();
}

void ListView::HearSizes() {
  int changed = NumberOfCells();
  for (const auto& cell : _cells) {
    if (!cell) continue;
    float& size = _sizes[static_cast<size_t>(cell->DataIndex)];
    const auto* element = cell->GetComponent<LayoutElement>();
    // A cell that was switched off gives its row no room; a negative minimum height counts as not
    // set and leaves the row as it is.
    const float now = !LayoutGroup::HasMember(cell->Object()) ? Hidden
                      : element && element->MinSize.y >= 0    ? element->MinSize.y
                                                              : size;
    if (now == size) continue;
    size = now;
    changed = std::min(changed, cell->DataIndex);
  }
  // Starts above the first changed row still hold, so measuring begins there.
  if (changed < NumberOfCells()) MeasureFrom(changed);
}

void ListView::RefreshActiveCellViews() {
  for (ListCell* cell : ActiveCells()) cell->RefreshCellView();
}

void ListView::ClearAll() {
  for (const auto& cell : std::exchange(_cells, {})) Recycle(cell);
  for (const auto& [kind, cells] : std::exchange(_recycled, {}))
    for (const auto& cell : cells)
      if (cell) cell->Object().Destroy();
  _sizes.clear();
  if (_scroll) MeasureFrom(0);  // it may have ended before this list
}

std::vector<ListCell*> ListView::ActiveCells() const {
  std::vector<ListCell*> cells;
  for (const auto& cell : _cells)
    if (cell) cells.push_back(cell);
  return cells;
}

ListCell* ListView::CellAt(int dataIndex) const {
  const int place = dataIndex - _first;
  // Empty as well for a row in sight that has no cell.
  return place < 0 || place >= static_cast<int>(_cells.size()) ? nullptr : _cells[static_cast<size_t>(place)].Get();
}

bool ListView::IsScrolling() const {
  return _jump.IsRunning() || Scroll().IsDragged() || Velocity().x != 0 || Velocity().y != 0;
}

void ListView::JumpTo(int dataIndex, const ListJump& jump) {
  if (_sizes.empty()) return;
  EndJump();
  const int last = NumberOfCells() - 1, index = std::clamp(dataIndex, 0, last);
  float start = StartOf(index), size = std::max(0.f, _sizes[static_cast<size_t>(index)]);
  // The space round the row counts as part of it, with the padding in place of spacing at both
  // ends of the list.
  if (jump.usesSpacing) {
    const float before = index > 0 ? _spacing : _padding.top;
    start -= before;
    size += before + (index < last ? _spacing : _padding.bottom);
  }
  // A row at 500 with height 100, both offsets 0.5 and a view of 400 gives 500 + 50 - 200 = 350,
  // middle on middle.
  const float wanted = start + jump.cellOffset * size - jump.scrollerOffset * VisibleSize();
  const float target = std::clamp(wanted, 0.f, ScrollSize());
  if (jump.seconds > 0) {
    GlideTo(target, jump.seconds, jump.ease);
    // Set only after GlideTo, which ends the jump before and would call it right away.
    _afterJump = jump.onComplete;
  } else {
    Scroll().StopMovement();
    SetScrollPosition(target);
    jump.onComplete();
  }
}

void ListView::GlideTo(float position, double seconds, const Ease& ease, double delay, std::optional<float> from) {
  EndJump();
  Scroll().StopMovement();
  _jump = Tween::Value(this, from.value_or(ScrollPosition()), position, seconds, &ListView::SetScrollPosition);
  _jump.Delay(delay).Ease(ease).Unscaled().OnComplete({this, &ListView::EndJump});
}

void ListView::EndJump() {
  _jump.Stop();
  // Taken out before it is called, so it runs once and may start another jump with its own
  // callback.
  std::exchange(_afterJump, {})();
}

void ListView::LateUpdate() {
  if (_reloadsTo) ReloadTo(*std::exchange(_reloadsTo, {}));
  if (_jump.IsRunning() && Scroll().IsDragged()) EndJump();
  // Before ShowRows, so that rows which moved into or out of view through new heights are handled
  // in the same frame.
  HearSizes();
  ShowRows();
  const float position = ScrollPosition();
  // Noted last, once everything stands in its place, as the measure for leaps in the next frame.
  for (const auto& cell : _cells)
    if (cell) cell->_top = StartOf(cell->DataIndex) - position;
  if (position != std::exchange(_lastPosition, position)) OnScrolled(*this, Scroll().NormalisedPosition(), position);
}

void ListView::OnRectChange() {
  ShowRows();
  Layout::Now(Object());
}

const Register<ListView> registered;

}  // namespace vexmo
