#pragma once

#include <map>

#include "engine/core/Event.h"
#include "engine/input/PointerHandlers.h"
#include "solo/blaster/puzzle/Board.h"
#include "solo/blaster/scene/BlastEffects.h"
#include "solo/blaster/scene/PieceView.h"

namespace vexmo::solo {

// Shows a board, and plays the turns that the rules have already made.
class BoardView : public Component, public PointerDownHandler {
 public:
  Event<puzzle::Cell> OnItemTouched;
  Event<const puzzle::Piece&, Vector2> OnPieceGone;  // where, in the world

  void Build(const puzzle::Board& board);  // its empty cells
  void DropIn(const puzzle::Board& board);
  Routine Play(puzzle::Turn turn);  // ends as the last pieces begin to fall
  bool IsFalling() const;
  void MarkGroups(const puzzle::Board& board);
  void Shake(const puzzle::Piece& piece);
  void PointAt(std::optional<puzzle::Cell> cell);
  Vector2 WorldPositionOf(puzzle::Cell cell) const { return Transform().ToWorld(PositionOf(cell)); }

  void OnPointerDown(const PointerEvent& event) override;

  static constexpr auto Fields() {
    using B = BoardView;
    return FieldTable(Field("piece", &B::_piece), Field("tile", &B::_tile), Field("frame", &B::_frame),
                      Field("frames", &B::_frames), Field("tiles", &B::_tiles), Field("pieces", &B::_pieces),
                      Field("effects", &B::_effects), Field("hand", &B::_hand), Field("cellSize", &B::_cellSize),
                      Field("largestScale", &B::_largestScale));
  }

 private:
  Vector2 PositionOf(puzzle::Cell cell) const;
  PieceView& Make(const puzzle::Piece& piece, puzzle::Cell cell);
  Routine Burst(const puzzle::Step& step);
  void Strike(const puzzle::Hit& hit, const puzzle::Step& step);
  void Receive(const puzzle::Arrival& arrival);
  void Drop(const puzzle::Fall& fall);

  Ref<PieceView> _piece;
  Ref<GameObject> _tile, _frame;  // one of each for every cell
  Ref<GameObject> _frames, _tiles, _pieces, _hand;
  Ref<BlastEffects> _effects;
  float _cellSize = 0, _largestScale = 1;

  int _width = 0, _height = 0;
  std::map<int, Ref<PieceView>> _views;  // by the id of the piece
};

}  // namespace vexmo::solo
