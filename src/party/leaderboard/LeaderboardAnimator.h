#pragma once

#include "engine/objects/Component.h"
#include "party/leaderboard/LeaderboardAnimationModel.h"

namespace vexmo::party {

class PartyLeaderBoard;
class PartyLeaderboardEntryCellView;

// Lifts the own row out of a leaderboard and carries it to its new place, past rows that drop one down. The caller
// shows the board as it was before the game, and the final one when the climb is complete.
class LeaderboardAnimator : public Component {
 public:
  // Answers how many seconds it will take. Without an own row in the list it completes with the next frame.
  float AnimateCell(const LeaderboardAnimationModel& model, Action<> animationComplete);
  float Duration(int fromPosition, int toPosition) const;

  void OnDisable() override { Finish(); }

  static constexpr auto Fields() {
    using A = LeaderboardAnimator;
    return FieldTable(Field("board", &A::_board), Field("numCellsBelowTop", &A::_numCellsBelowTop),
                      Field("startPositionRelative", &A::_startPositionRelative),
                      Field("minDuration", &A::_minDuration), Field("maxDuration", &A::_maxDuration));
  }

 private:
  Routine Climb();
  Routine ScrollToTarget();
  void CreateAndPlaceClone(PartyLeaderboardEntryCellView& cell);
  void CountScore(float seconds);
  void DropPassedRows();
  void Finish();

  Ref<PartyLeaderBoard> _board;
  float _numCellsBelowTop = 2;  // so many rows stay in sight above the new place
  float _startPositionRelative = 0.5f;
  float _minDuration = 2, _maxDuration = 6;

  LeaderboardAnimationModel _model;
  std::optional<Action<>> _animationComplete;  // while it climbs
  Ref<PartyLeaderboardEntryCellView> _clone;
  int _nextToDrop = 0;
  float _skippedHeight = 0;  // of the rows passed since the last drop, which stay where they are
  float _lastScrollPosition = 0;
};

}  // namespace vexmo::party
