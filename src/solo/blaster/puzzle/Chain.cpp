/*
 * Works out how hits spread. A blast puts the cells it reaches into a queue ordered by beat; Run
 * takes the earliest, strikes what stands there and queues the blast of a bonus piece hit that
 * way. Add, Ignite or SetOff must fill the queue before Run, which gives the collected step away,
 * so a chain serves for one run.
 */
#include "solo/blaster/puzzle/Chain.h"

#include <set>

namespace vexmo::solo::puzzle {

using Shape = Blast::Shape;

namespace {
constexpr int FuseBeats = 2;  // from the hit on a bonus piece to its own blast
constexpr int BombReach = 1, DoubleBombReach = 3;
}  // namespace

void Chain::Add(const Blast& blast) {
  _step.blasts.push_back(blast);
  if (blast.shape == Shape::Colour) return AddColour(blast);
  for (const Cell cell : _board.Cells()) {
    // A row or column measures its reach across its line, a square both ways. For a bomb of reach
    // 1 at beat 2, the cell diagonally beside it has distance 1 and is due at beat 3.
    const int across = std::abs(cell.column - blast.cell.column), down = std::abs(cell.row - blast.cell.row);
    const int distance = std::max(across, down);
    const int aside = blast.shape == Shape::Row ? down : blast.shape == Shape::Column ? across : distance;
    if (aside <= blast.reach) _due.emplace(blast.beat + distance, cell);
  }
}

// As if they were one group: what stands beside them takes a hit too, but only one.
void Chain::AddColour(const Blast& blast) {
  std::set<Cell> reached;
  for (const Cell cell : _board.Cells()) {
    if (_board.At(cell).kind != blast.colour) continue;
    reached.insert(cell);
    for (const Cell neighbour : cell.Neighbours())
      if (_board.At(neighbour).IsObstacle()) reached.insert(neighbour);
  }
  // From a pinwheel at column 2, row 3 at beat 0, a block at column 4, row 2 is due at 0 + 2 + 2 +
  // 1 = 5.
  for (const Cell cell : reached)
    _due.emplace(
        blast.beat + FuseBeats + std::abs(cell.column - blast.cell.column) + std::abs(cell.row - blast.cell.row), cell);
}

void Chain::AddBlastOf(const Piece& bonus, Cell cell, int beat) {
  if (bonus.kind == Kind::RowRocket) Add({.shape = Shape::Row, .cell = cell, .beat = beat});
  if (bonus.kind == Kind::ColumnRocket) Add({.shape = Shape::Column, .cell = cell, .beat = beat});
  if (bonus.kind == Kind::Bomb) Add({.shape = Shape::Square, .cell = cell, .reach = BombReach, .beat = beat});
  if (bonus.kind == Kind::Pinwheel) Add({.shape = Shape::Colour, .cell = cell, .colour = bonus.colour, .beat = beat});
}

void Chain::AddCross(Cell cell, int reach) {
  for (int aside = -reach; aside <= reach; ++aside) {
    Add({.shape = Shape::Row, .cell = {cell.column, cell.row + aside}});
    Add({.shape = Shape::Column, .cell = {cell.column + aside, cell.row}});
  }
}

void Chain::SetOff(const std::vector<Cell>& bonuses) {
  int rockets = 0, bombs = 0, pinwheels = 0;
  for (const Cell cell : bonuses) {
    const Piece piece = _board.At(cell);
    ++(piece.IsRocket() ? rockets : piece.kind == Kind::Bomb ? bombs : pinwheels);
    _step.hits.push_back(_board.Strike(cell, 0));
  }
  const Cell centre = bonuses.front();
  if (pinwheels > 1) return Add({.cell = centre, .reach = Level::LongestSide});

  // Two or more rockets and bombs give up their own blasts for a shared one, while a pinwheel
  // among them still fires its own.
  const bool isJoined = rockets + bombs > 1;
  for (const Hit& hit : _step.hits)
    if (!isJoined || hit.piece.kind == Kind::Pinwheel) AddBlastOf(hit.piece, hit.cell, 0);
  // Two bombs clear 7 by 7 cells. Otherwise the number of bombs is the reach of the cross: two
  // rockets give one row and one column, a rocket with a bomb three of both.
  if (bombs > 1)
    Add({.cell = centre, .reach = DoubleBombReach});
  else if (isJoined)
    AddCross(centre, bombs);
}

Step Chain::Run() {
  while (!_due.empty()) {
    const auto [beat, cell] = *_due.begin();
    _due.erase(_due.begin());
    const Piece piece = _board.At(cell);
    // An earlier hit may have emptied the cell. What a strike queues is due at least FuseBeats
    // later, so the hits come out in beat order.
    if (!piece.IsBreakable()) continue;
    _step.hits.push_back(_board.Strike(cell, beat));
    AddBlastOf(piece, cell, beat + FuseBeats);
  }
  return std::move(_step);
}

}  // namespace vexmo::solo::puzzle
