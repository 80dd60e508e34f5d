/*
 * Plays a climb as one coroutine: a clone covers the hidden own row, lifts, travels while the list
 * scrolls under it, settles, and Finish hands the board back to the caller. The tween callbacks
 * read the run's state from members. _animationComplete also marks a climb as running: AnimateCell
 * sets it and Finish takes it, so the end is reported once, whether Climb ran out, a new
 * AnimateCell came or the component was disabled.
 */
#include "party/leaderboard/LeaderboardAnimator.h"

#include "engine/objects/ComponentClass.h"
#include "engine/objects/Template.h"
#include "party/leaderboard/PartyLeaderBoard.h"
#include "party/leaderboard/cells/PartyLeaderboardEntryCellView.h"
#include "services/audio/GameSounds.h"

namespace vexmo::party {

using services::GameSounds;

namespace {

constexpr float Pause = 0.75f;   // before the row lifts
constexpr float Overshoot = 25;  // above the new place

}  // namespace

// Seconds grow with the places climbed, within the limits: 30 places give 30 * 0.12 + 0.4 = 4,
// while 5 give 1 and are raised to the default minimum of 2. A fall gets the minimum.
float LeaderboardAnimator::Duration(int fromPosition, int toPosition) const {
  return Clamp(float(fromPosition - toPosition) * 0.12f + 0.4f, _minDuration, _maxDuration);
}

float LeaderboardAnimator::AnimateCell(const LeaderboardAnimationModel& model, Action<> animationComplete) {
  // A climb still under way is completed first, callback included, before its model is
  // overwritten.
  Finish();
  _model = model;
  _animationComplete = std::move(animationComplete);
  StartRoutine(Climb());
  return Pause + Duration(model.PositionBeforeGame, model.PositionAfterGame);
}

Routine LeaderboardAnimator::Climb() {
  ListView& list = _board->Scroller();
  list.SetScrollingVertically(false);
  _board->JumpToRow(_model.MergedPositionBeforeGame, _startPositionRelative);
  auto* own = dynamic_cast<PartyLeaderboardEntryCellView*>(list.CellAt(_model.MergedPositionBeforeGame));
  if (!own) {
    co_await NextFrame();
    co_return Finish();
  }
  CreateAndPlaceClone(*own);
  co_await RealSeconds(Pause);

  GameSounds::PlayPartyLeaderboardAnimateUp();
  co_await _clone->AnimateToMovingState();
  if (_model.PositionBeforeGame == _model.PositionAfterGame) {
    CountScore(0.4f);
    co_await _clone->AnimateToDefaultState(0.4f);
  } else {
    co_await ScrollToTarget();
    GameSounds::PlayPartyLeaderboardAnimateDown();
    Tween::LocalPosition(_clone->Object(), OnlyY(-Overshoot), 0.25).Relative().Ease(Ease::InCubic);
    co_await _clone->AnimateToDefaultState(0.25f);
  }
  Finish();
}

void LeaderboardAnimator::CreateAndPlaceClone(PartyLeaderboardEntryCellView& cell) {
  _clone = Instantiate(cell, &Object(), true);
  cell.CloneUI(*_clone);
  _clone->SetPoints(_model.ScoreBeforeGame);
  cell.SetContentVisible(false);
}

Routine LeaderboardAnimator::ScrollToTarget() {
  ListView& list = _board->Scroller();
  const float from = list.ScrollPosition();
  const float oldTop = _board->TopOfRow(_model.MergedPositionBeforeGame);
  const float newTop = _board->TopOfRow(_model.MergedPositionAfterGame);
  const float rowsAbove = _numCellsBelowTop * (_clone->Transform().Size().y + list.Spacing());
  // A climb never scrolls down; a score that has fallen may.
  const float to = Clamp(newTop - rowsAbove, 0, newTop <= oldTop ? from : list.ScrollSize());
  // How far the clone moves up on the screen, the scrolling taken off. With the old top at 4000,
  // scrolled to 3400, a new top at 1000 and 400 of rows above it, the list goes to 600 and the row
  // from 600 to 400 below the view's top: a rise of 200.
  const float rise = (oldTop - from) - (newTop - to);
  const float seconds = Duration(_model.PositionBeforeGame, _model.PositionAfterGame);

  // Rows are passed upwards from the one above the old place. After a fall this index is already
  // smaller than the new one, so no row drops.
  _nextToDrop = _model.MergedPositionBeforeGame - 1;
  _skippedHeight = 0;
  _lastScrollPosition = from;
  CountScore(seconds);
  const float startY = _clone->Transform().AnchoredPosition.y;
  const auto move = [=, this](float share) {
    _board->Scroller().SetScrollPosition(Mix(from, to, share));
    _clone->Transform().AnchoredPosition.y = startY + (rise + Overshoot) * share;
    // Rounded up, so a better place shows only once it is reached: halfway from 9 to 4 is 6.5,
    // shown as 8.
    _clone->SetPlace(1 + int(std::ceil(Mix(float(_model.PositionBeforeGame), float(_model.PositionAfterGame), share))));
    DropPassedRows();
  };
  co_await Tween::Value(this, 0, 1, seconds, move).Delay(0.1).Ease(Ease::InOutCubic);
}

void LeaderboardAnimator::CountScore(float seconds) {
  const auto show = [this](float share) {
    const double before = _model.ScoreBeforeGame;
    _clone->SetPoints(ToInt(std::ceil(before + (_model.ScoreAfterGame - before) * share)));
  };
  Tween::Value(this, 0, 1, seconds, show).Ease(Ease::OutCubic);
}

void LeaderboardAnimator::DropPassedRows() {
  ListView& list = _board->Scroller();
  const float position = list.ScrollPosition();
  const float velocity = std::abs(position - std::exchange(_lastScrollPosition, position));
  const float height = _clone->Transform().Size().y;
  const float cloneTop =
      position + Transform().Rect().Max().y - Transform().ToLocal(_clone->Transform().WorldBounds().Max()).y;

  for (; _nextToDrop >= _model.MergedPositionAfterGame; --_nextToDrop) {
    // A row gives way once the clone's top is above its middle. The first row not yet reached ends
    // the search, and one fast frame can drop several.
    if (cloneTop > _board->TopOfRow(_nextToDrop) + height / 2) return;
    ListCell* passed = list.CellAt(_nextToDrop);
    // Passed rows of other kinds stay put, so the next entry must fall past them too: without
    // spacing, 200 for the clone and 170 for a reward line make 370.
    if (auto* entry = dynamic_cast<PartyLeaderboardEntryCellView*>(passed))
      entry->DropCell(velocity, height + list.Spacing() + std::exchange(_skippedHeight, 0));
    else if (passed)
      _skippedHeight += passed->Transform().Size().y + list.Spacing();
  }
}

void LeaderboardAnimator::Finish() {
  if (!_animationComplete) return;
  const Action<> complete = *std::exchange(_animationComplete, std::nullopt);
  StopRoutines();
  Tween::StopAllOf(*this);
  if (_clone) _clone->Object().Destroy();
  if (!IsActiveAndEnabled()) {
    // The screen may be ending: only one that is still there next frame hears of it.
    CallAfter(0, [this, complete] {
      _board->Scroller().SetScrollingVertically(true);
      complete();
    });
    return;
  }

  ListView& list = _board->Scroller();
  const float position = list.ScrollPosition();
  list.SetScrollingVertically(true);
  complete();
  // Reloaded after the callback, since that is where the caller puts in the final rows; the scroll
  // position is carried over.
  list.Reload();
  list.SetScrollPosition(position);
}

const Register<LeaderboardAnimator> registered;

}  // namespace vexmo::party
