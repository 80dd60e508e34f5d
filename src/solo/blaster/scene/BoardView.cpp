/*
 * Shows the board and plays back turns that the puzzle has already finished. Views are kept by
 * piece id, so a piece is followed through hits and falls by the records in the turn and not by
 * asking the board. Build must come first, as it sets the size from which positions are reckoned;
 * DropIn then makes the first views, and Play adds and removes them step by step.
 */
#include "solo/blaster/scene/BoardView.h"

#include "engine/core/Clock.h"
#include "engine/objects/Template.h"
#include "solo/blaster/puzzle/Puzzle.h"
#include "solo/blaster/scene/PuzzleSounds.h"

namespace vexmo::solo {

using namespace puzzle;

namespace {
// Sets the pace of the hits and of the rockets alike, so the two stay together. Crossing 8 cells
// takes 0.28 seconds.
constexpr float BeatSeconds = 0.035f;
constexpr double PopSeconds = 0.08, MergeSeconds = 0.22;
}  // namespace

Vector2 BoardView::PositionOf(Cell cell) const {
  // The origin is the middle of the board and y points up: with 9 columns and rows, the top left
  // cell lies 4 cells left and 4 up.
  return Vector2{cell.column - (_width - 1) / 2.f, (_height - 1) / 2.f - cell.row} * _cellSize;
}

void BoardView::OnPointerDown(const PointerEvent& event) {
  const Vector2 cells = (Transform().ToLocal(event.position) - PositionOf({0, 0})) * (1 / _cellSize);
  // Rounds to the nearest centre: 1.4 cells right and 2.6 down is column 1, row 3. A touch past
  // the edge can give a cell outside the board.
  OnItemTouched({int(std::lround(cells.x)), int(std::lround(-cells.y))});
}

void BoardView::Build(const Board& board) {
  _width = board.Width();
  _height = board.Height();
  // A board 6 cells long grows to 1.5, unless the largest scale is lower.
  const float scale = std::min(_largestScale, float(Level::LongestSide) / float(std::max(_width, _height)));
  Transform().SetSize(Vector2{float(_width), float(_height)} * _cellSize);
  Transform().Scale = {scale, scale, 1};
  for (const Cell cell : board.Cells()) {
    if (board.At(cell).kind == Kind::Hole) continue;
    Instantiate(*_frame, _frames).Transform.AnchoredPosition = PositionOf(cell);
    Instantiate(*_tile, _tiles).Transform.AnchoredPosition = PositionOf(cell);
  }
}

void BoardView::DropIn(const Board& board) {
  for (const Cell cell : board.Cells())
    if (board.At(cell).Exists()) Drop({board.At(cell), cell, 2 * (cell.row - _height) - cell.column / 2});
  PlayPuzzleSound("BlasterDeal");
}

PieceView& BoardView::Make(const Piece& piece, Cell cell) {
  PieceView& view = Instantiate(*_piece, _pieces);
  view.Show(piece);
  view.Transform().AnchoredPosition = PositionOf(cell);
  _views[piece.id] = view;
  return view;
}

// The turn is taken by value, since it has to outlive the pauses; Burst refers to a step inside
// it. The fall of the last step is still under way when this ends.
Routine BoardView::Play(Turn turn) {
  for (const Step& step : turn) {
    if (!step.hits.empty()) co_await Burst(step);
    for (const Arrival& arrival : step.arrivals) Receive(arrival);
    if (!step.arrivals.empty()) PlayPuzzleSound(step.arrivals.size() == 1 ? "BlasterBonus" : "BlasterDeal");
    for (const Fall& fall : step.falls) Drop(fall);
    while (&step != &turn.back() && IsFalling()) co_await NextFrame();
  }
}

Routine BoardView::Burst(const Step& step) {
  std::vector<Blast> blasts = step.blasts;
  // One iterator walks through the blasts, so a late one ahead of an early one would hold it back.
  // The hits have to come in beat order too.
  std::ranges::stable_sort(blasts, {}, &Blast::beat);
  if (blasts.empty()) PlayPuzzleSound("BlasterPop", std::min(0.8f + 0.06f * float(step.hits.size()), 1.6f));

  auto blast = blasts.begin();
  auto hit = step.hits.begin();
  for (double beat = 0; blast != blasts.end() || hit != step.hits.end(); beat += Clock::DeltaTime() / BeatSeconds) {
    // A slow frame can pass several beats, and then shows what was due in all of them.
    for (; blast != blasts.end() && blast->beat <= beat; ++blast)
      _effects->Show(*blast, PositionOf(blast->cell), _cellSize, BeatSeconds);
    for (; hit != step.hits.end() && hit->beat <= beat; ++hit) Strike(*hit, step);
    co_await NextFrame();
  }
  co_await Seconds{step.arrivals.empty() ? PopSeconds : MergeSeconds};
}

void BoardView::Strike(const Hit& hit, const Step& step) {
  PieceView& view = *_views.at(hit.piece.id);
  // Blocks that turn into a bonus piece slide to its cell instead of breaking; crates beside them
  // still shatter.
  const bool merges = hit.piece.IsBlock() && !step.arrivals.empty();
  if (!merges) _effects->Shatter(hit.piece.kind, PositionOf(hit.cell));
  if (hit.piece.IsObstacle()) PlayPuzzleSound("BlasterCrack", hit.piece.kind == Kind::Balloon ? 1.7f : 1);
  if (!hit.IsGone()) {
    view.Show(hit.piece);
    return view.Shake();
  }
  merges ? view.MergeInto(PositionOf(step.arrivals.front().cell)) : view.Pop();
  // Taken out at once, so that IsFalling and later lookups no longer find a piece that is leaving.
  _views.erase(hit.piece.id);
  OnPieceGone(hit.piece, WorldPositionOf(hit.cell));
}

void BoardView::Receive(const Arrival& arrival) {
  const auto replaced = _views.extract(arrival.replacedId);
  if (replaced) replaced.mapped()->Pop();
  // In a new deal the change runs diagonally over the board: column 3, row 4 waits 0.105 seconds.
  // A piece that replaces none appears at once.
  Make(arrival.piece, arrival.cell).Appear(replaced ? 0.015 * (arrival.cell.column + arrival.cell.row) : 0);
}

void BoardView::Drop(const Fall& fall) {
  const auto known = _views.find(fall.piece.id);
  // An id without a view is a new piece, made at its starting row above the board.
  PieceView& view = known == _views.end() ? Make(fall.piece, {fall.cell.column, fall.fromRow}) : *known->second;
  view.FallTo(PositionOf(fall.cell).y);
}

bool BoardView::IsFalling() const {
  return std::ranges::any_of(_views, [](const auto& each) { return each.second->IsFalling(); });
}

void BoardView::MarkGroups(const Board& board) {
  // Throws for a block without a view, so the turn that brought the blocks must have been played
  // first.
  for (const Cell cell : board.Blocks())
    _views.at(board.At(cell).id)->Promise(Puzzle::BonusFor(board.GroupAt(cell).size()));
}

void BoardView::Shake(const Piece& piece) {
  if (const auto view = _views.find(piece.id); view != _views.end()) view->second->Shake();
}

void BoardView::PointAt(std::optional<Cell> cell) {
  _hand->SetActive(cell.has_value());
  if (cell) _hand->Transform.AnchoredPosition = PositionOf(*cell);
}

const Register<BoardView> registered;

}  // namespace vexmo::solo
