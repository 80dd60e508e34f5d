#pragma once

#include "solo/blaster/puzzle/Puzzle.h"
#include "solo/blaster/scene/BoardView.h"
#include "solo/blaster/scene/BoostButton.h"
#include "solo/blaster/scene/PuzzleHud.h"

namespace vexmo::solo {

// The puzzle in the player's hands: turns taps and boosters into moves, and keeps board and figures in step with them.
class PuzzleTable : public Component {
 public:
  Event<> OnStartMove;
  Event<> OnAfterMove;  // nothing falls any more

  void Lay(const puzzle::Level& level, unsigned seed);
  const puzzle::Puzzle& Puzzle() const { return _puzzle.value(); }
  BoardView& Board() const { return *_board; }
  PuzzleHud& Hud() const { return *_hud; }

  void SetOpen(bool isOpen);  // to the player
  bool AwaitsTap() const;
  bool IsAtRest() const { return !_isBusy && !_board->IsFalling(); }
  void ShowHint();
  void AddMoves(int moves);

  Routine Rest();  // until nothing falls any more
  Routine DropIn();
  Routine Place(std::vector<puzzle::Boost> boosts);
  Routine Deal();
  Routine CashIn();

  void Awake() override;
  void Update() override;

  static constexpr auto Fields() {
    using P = PuzzleTable;
    return FieldTable(Field("board", &P::_board), Field("hud", &P::_hud), Field("boostBar", &P::_boostBar),
                      Field("secondsBeforeHint", &P::_secondsBeforeHint));
  }

 private:
  void OnItemTouched(puzzle::Cell cell);
  void OnBoostChosen(BoostButton& button);
  BoostButton* ChosenBoost() const;
  void Move(puzzle::Turn turn, BoostButton* boost);
  Routine Play(puzzle::Turn turn);

  Ref<BoardView> _board;
  Ref<PuzzleHud> _hud;
  Ref<CanvasGroup> _boostBar;
  float _secondsBeforeHint = 0;

  std::optional<puzzle::Puzzle> _puzzle;
  bool _isOpen = false;
  bool _isBusy = false;  // the board doesn't yet show the pieces that the rules have
  bool _hasMoved = false;
  double _idleSeconds = 0;
};

}  // namespace vexmo::solo
