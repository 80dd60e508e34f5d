/*
 * Stands between the rules and the screen. A touch is first turned into a finished turn by the
 * puzzle, and a routine then shows it, so the puzzle can be ahead of the board. Lay has to come
 * before all else, as it makes the puzzle. Three flags steer the rest: _isOpen lets the player
 * act, _isBusy covers a turn being shown, and _hasMoved owes the listeners one OnAfterMove.
 */
#include "solo/blaster/scene/PuzzleTable.h"

#include "economy/rewards/EntryFee.h"
#include "engine/core/Clock.h"
#include "engine/input/Input.h"
#include "engine/input/Taps.h"
#include "solo/blaster/puzzle/Hint.h"
#include "solo/blaster/scene/PuzzleSounds.h"

namespace vexmo::solo {

using puzzle::Boost;

void PuzzleTable::Awake() {
  _board->OnItemTouched.Add({this, &PuzzleTable::OnItemTouched});
  _board->OnPieceGone.Add(
      {this, [this](const puzzle::Piece& piece, Vector2 position) { _hud->Targets().Collect(piece.kind, position); }});
  for (BoostButton* button : _boostBar->Object().GetComponentsInChildren<BoostButton>(true))
    button->OnChosen.Add({this, &PuzzleTable::OnBoostChosen});
}

void PuzzleTable::Lay(const puzzle::Level& level, unsigned seed) {
  _puzzle.emplace(level, seed);
  _board->Build(_puzzle->Board());
  _hud->Init(level);
  _boostBar->Object().SetActive(true);
}

void PuzzleTable::SetOpen(bool isOpen) {
  _isOpen = _boostBar->IsInteractable = isOpen;
  if (isOpen) return economy::EntryFee::Keep();
  if (BoostButton* boost = ChosenBoost()) boost->Choose(false);
  _board->PointAt(std::nullopt);
  _hud->Say({});
  _idleSeconds = 0;
}

// Pieces may still be falling: a quick player needn't wait for them.
bool PuzzleTable::AwaitsTap() const { return _isOpen && !_isBusy && _puzzle->Moves() > 0 && !_puzzle->IsWon(); }

void PuzzleTable::Update() {
  if (!_isOpen || !IsAtRest()) return;
  // Several quick moves in one fall lead to a single OnAfterMove. If the table closes before the
  // pieces rest, the flag waits until it is open again.
  if (std::exchange(_hasMoved, false)) return OnAfterMove();
  const bool wasPatient = _idleSeconds < _secondsBeforeHint;
  _idleSeconds += Clock::DeltaTime();
  // True only in the frame that crosses the limit, so the hint comes once. If a booster is chosen
  // just then, it is passed over until a move or a closing sets the time back to 0.
  if (wasPatient && _idleSeconds >= _secondsBeforeHint && !ChosenBoost()) ShowHint();
}

void PuzzleTable::ShowHint() { _board->PointAt(puzzle::Hint(*_puzzle)); }

void PuzzleTable::AddMoves(int moves) {
  _puzzle->AddMoves(moves);
  _hud->ShowMoves(_puzzle->Moves());
}

BoostButton* PuzzleTable::ChosenBoost() const {
  const auto buttons = _boostBar->Object().GetComponentsInChildren<BoostButton>();
  const auto chosen = std::ranges::find_if(buttons, &BoostButton::IsChosen);
  return chosen == buttons.end() ? nullptr : *chosen;
}

void PuzzleTable::OnBoostChosen(BoostButton& button) {
  // Read first, because the loop clears this button as well. After it, at most this one is chosen.
  const bool isChosen = button.IsChosen();
  while (BoostButton* other = ChosenBoost()) other->Choose(false);
  button.Choose(isChosen);
  _board->PointAt(std::nullopt);
  _hud->Say(isChosen ? TermOf(button.Type()) : "");
}

void PuzzleTable::OnItemTouched(puzzle::Cell cell) {
  if (!AwaitsTap() || !Taps::WouldCount(Input::Position())) return;  // it acts as the finger goes down
  BoostButton* boost = ChosenBoost();
  puzzle::Turn turn = boost ? _puzzle->Use(boost->Type(), cell) : _puzzle->Tap(cell);
  // An empty turn means that nothing happened: no move is counted, and a chosen booster stays
  // chosen and unpaid.
  if (!turn.empty()) return Move(std::move(turn), boost);
  _board->Shake(_puzzle->Board().At(cell));
  PlayPuzzleSound("BlasterPop", 0.5f);
}

void PuzzleTable::Move(puzzle::Turn turn, BoostButton* boost) {
  if (boost) {
    Taps::Spend();
    // Comes before OnStartMove, so that the payment is already waiting when a win in this move
    // makes BookWin call Keep.
    boost->Spend();
  }
  _board->PointAt(std::nullopt);
  _hud->Say({});
  _idleSeconds = 0;
  _hasMoved = true;
  StartRoutine(Play(std::move(turn)));
  // Last, because a listener may enter PreWin, whose routine waits for the board to rest, and the
  // turn has to be under way by then.
  OnStartMove();
}

Routine PuzzleTable::Play(puzzle::Turn turn) {
  _isBusy = true;
  _hud->ShowMoves(_puzzle->Moves());
  _hud->ShowScore(_puzzle->Score());
  co_await _board->Play(std::move(turn));
  _board->MarkGroups(_puzzle->Board());
  _isBusy = false;
  // On a closed table this is left to SetOpen at the next opening, or to BookWin.
  if (_isOpen) economy::EntryFee::Keep();
}

Routine PuzzleTable::Rest() {
  while (!IsAtRest()) co_await NextFrame();
}

Routine PuzzleTable::DropIn() {
  _board->DropIn(_puzzle->Board());
  _board->MarkGroups(_puzzle->Board());
  co_await Rest();
}

Routine PuzzleTable::Place(std::vector<Boost> boosts) {
  for (const Boost boost : boosts) {
    // Unlike Move, this spends nothing from the player's stock.
    co_await Play(_puzzle->Use(boost));
    co_await Seconds{0.25};
  }
}

Routine PuzzleTable::Deal() {
  _hud->Say("blaster_new_deal");
  co_await Seconds{0.9};
  co_await Play(_puzzle->Deal());
  co_await Seconds{0.6};
  _hud->Say({});
}

Routine PuzzleTable::CashIn() {
  co_await Rest();
  // Each CashInMove has to lower the moves, or neither this loop nor the one in BookWin would end.
  // Between them only the turn is awaited, not the fall, so the next starts while pieces are still
  // coming down.
  while (_puzzle->Moves() > 0) {
    co_await Play(_puzzle->CashInMove());
    co_await Seconds{0.08};
  }
  co_await Seconds{0.4};
  co_await Play(_puzzle->SetOffBonuses());
  co_await Rest();
}

const Register<PuzzleTable> registered;

}  // namespace vexmo::solo
