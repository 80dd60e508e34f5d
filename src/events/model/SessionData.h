#pragma once

#include <memory>

#include "party/leaderboard/LeaderboardAnimationModel.h"

namespace vexmo::events {

// The game that is played in an event, or was last.
struct SessionData {
  explicit SessionData(int scoreBeforeGame, int positionBeforeGame = 0)
      : LeaderboardAnimationModel(std::make_shared<party::LeaderboardAnimationModel>()) {
    LeaderboardAnimationModel->ScoreBeforeGame = scoreBeforeGame;
    LeaderboardAnimationModel->PositionBeforeGame = positionBeforeGame;
  }

  void ResetAnimationModel() { LeaderboardAnimationModel.reset(); }

  std::shared_ptr<party::LeaderboardAnimationModel> LeaderboardAnimationModel;  // until the leaderboard has shown it
};

}  // namespace vexmo::events
