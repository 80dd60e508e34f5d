/*
 * Keeps the grid of pieces and works out groups, hits, falls and new deals on it. Strike leaves
 * empty cells behind, and Collapse closes and refills them. Deal changes the pieces when no move
 * is left. The changes are returned as records with piece ids, by which a caller can tell old
 * pieces from new ones.
 */
#include "solo/blaster/puzzle/Board.h"

#include <deque>
#include <utility>

namespace vexmo::solo::puzzle {

Board::Board(const Level& level, unsigned seed)
    : _width(level.Width()),
      _height(level.Height()),
      _colours(level.colours),
      _balloonPercent(level.balloonPercent),
      _pieces(size_t(_width * _height)) {
  std::seed_seq stirred{seed};  // or neighbouring seeds would begin alike
  _chance.seed(stirred);
  for (const Cell cell : Cells()) Put(cell, PieceFor(level.rows[cell.row][cell.column]));
  // The arrivals are dropped here, as only the finished board matters at the start.
  if (!HasMove()) Deal();
}

Piece Board::PieceFor(char sign) {
  // A sign's position is the number of its Kind, so the order must match the enum: 'y' at position
  // 1 becomes Kind(1). The signs '.' and 'X' say more than a kind and are handled before the
  // lookup.
  constexpr std::string_view signsOfKinds = "rybgv-|*@xoc #";
  if (sign == '.') return {.kind = AnyColour()};
  if (sign == 'X') return {.kind = Kind::Crate, .strength = 2};
  return {.kind = Kind(signsOfKinds.find(sign))};
}

std::vector<Cell> Board::Cells() const {
  std::vector<Cell> cells;
  cells.reserve(_pieces.size());
  for (int row = 0; row < _height; ++row)
    for (int column = 0; column < _width; ++column) cells.push_back({column, row});
  return cells;
}

std::vector<Cell> Board::Blocks() const {
  std::vector<Cell> cells = Cells();
  std::erase_if(cells, [this](Cell cell) { return !At(cell).IsBlock(); });
  return cells;
}

Piece Board::At(Cell cell) const {
  const bool isInside = cell.column >= 0 && cell.column < _width && cell.row >= 0 && cell.row < _height;
  // Everything outside counts as a hole, so callers can look at neighbours across the edge without
  // a check.
  return isInside ? _pieces[IndexOf(cell)] : Piece{.kind = Kind::Hole};
}

std::vector<Cell> Board::GroupAt(Cell cell) const {
  const Piece first = At(cell);
  if (!first.IsBlock() && !first.IsBonus()) return {};
  // The list is both the result and the queue of cells still to be visited. It grows during the
  // loop, hence the index instead of an iterator.
  std::vector<Cell> group{cell};
  for (size_t next = 0; next < group.size(); ++next)
    for (const Cell neighbour : group[next].Neighbours()) {
      // Bonuses join each other whatever their kinds, while blocks need the same kind.
      const bool belongs = first.IsBonus() ? At(neighbour).IsBonus() : At(neighbour).kind == first.kind;
      if (belongs && std::ranges::find(group, neighbour) == group.end()) group.push_back(neighbour);
    }
  return group;
}

bool Board::CanTap(Cell cell) const {
  const Piece piece = At(cell);
  const auto isAlike = [&](Cell neighbour) { return At(neighbour).kind == piece.kind; };
  // A bonus can be tapped alone, a block only beside one of its kind.
  return piece.IsBonus() || (piece.IsBlock() && std::ranges::any_of(cell.Neighbours(), isAlike));
}

bool Board::HasMove() const {
  return std::ranges::any_of(Cells(), [this](Cell cell) { return CanTap(cell); });
}

std::vector<Cell> Board::LandedCrowns() const {
  std::vector<Cell> crowns;
  for (int column = 0; column < _width; ++column) {
    // Holes at the foot of a column are passed over, so a crown lands on the lowest real cell. In
    // a column of holes the search stops at row 0.
    Cell lowest{column, _height - 1};
    while (lowest.row > 0 && At(lowest).kind == Kind::Hole) --lowest.row;
    if (At(lowest).kind == Kind::Crown) crowns.push_back(lowest);
  }
  return crowns;
}

Arrival Board::Put(Cell cell, Piece piece) {
  // The id is new even if the kind stays the same, which is how Deal recognises a replaced piece.
  piece.id = ++_lastId;
  return {piece, cell, std::exchange(_pieces[IndexOf(cell)], piece).id};
}

Hit Board::Strike(Cell cell, int beat) {
  Piece& piece = _pieces[IndexOf(cell)];
  --piece.strength;
  // Copied after the loss of strength but before the cell is cleared, so the caller still learns
  // what was hit. A crate of strength 2 is reported with 1.
  const Hit hit{piece, cell, beat};
  if (hit.IsGone()) piece = {};
  return hit;
}

std::vector<Fall> Board::Collapse() {
  std::vector<Fall> falls;
  for (int column = 0; column < _width; ++column) CollapseColumn(column, falls);
  return falls;
}

void Board::CollapseColumn(int column, std::vector<Fall>& falls) {
  std::deque<Cell> gaps;  // the lowest first
  for (Cell cell{column, _height - 1}; cell.row >= 0; --cell.row) {
    const Piece piece = At(cell);
    // Nothing falls past a crate, so the gaps below it are forgotten and stay empty.
    if (piece.kind == Kind::Crate) gaps.clear();
    if (piece.Exists() && !gaps.empty()) {
      // The gap moves up into this cell and is queued again below. With pieces in rows 0 and 1
      // above a gap in row 2, they fall to rows 1 and 2, and row 0 is left to fill.
      std::swap(_pieces[IndexOf(cell)], _pieces[IndexOf(gaps.front())]);
      falls.push_back({piece, gaps.front(), cell.row});
      gaps.pop_front();
    }
    if (At(cell).kind == Kind::Empty) gaps.push_back(cell);
  }
  // New pieces start above the board: the lowest gap is filled from row -1, the next from row -2.
  int fromRow = 0;
  for (const Cell gap : gaps) {
    const Kind kind = Draw(100) < _balloonPercent ? Kind::Balloon : AnyColour();
    falls.push_back({Put(gap, {.kind = kind}).piece, gap, --fromRow});
  }
}

std::vector<Arrival> Board::Deal() {
  constexpr int attempts = 20;
  const Board before = *this;
  // The first round always runs, even if there is a move. Up to 19 more follow while there is
  // none.
  for (int attempt = 0; attempt < attempts && (attempt == 0 || !HasMove()); ++attempt)
    for (const Cell cell : Blocks()) Put(cell, {.kind = AnyColour()});

  // Where no two blocks touch, no colours help.
  for (const Cell cell : Cells())
    if ((At(cell).IsBlock() || At(cell).kind == Kind::Balloon) && !HasMove()) Put(cell, {.kind = AnyRocket()});

  // Compared with the copy, a cell that was dealt several times gives one arrival, with the id it
  // had before the deal.
  std::vector<Arrival> arrivals;
  for (const Cell cell : Cells())
    if (At(cell).id != before.At(cell).id) arrivals.push_back({At(cell), cell, before.At(cell).id});
  return arrivals;
}

}  // namespace vexmo::solo::puzzle
