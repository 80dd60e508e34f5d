#pragma once

#include "multiplayer/rules/EventRules.h"

namespace vexmo::multiplayer {

// A league is an event whose players also report a score, by which the server ranks them.

struct LeagueScoreReport {
  int64_t Score = 0;

  static constexpr auto Fields() { return FieldTable(Field("score", &LeagueScoreReport::Score)); }
};

struct LeagueScoreUpdate {
  int64_t AddScore = 0;
  int64_t TotalScore = 0;

  static constexpr auto Fields() {
    return FieldTable(Field("addScore", &LeagueScoreUpdate::AddScore),
                      Field("totalScore", &LeagueScoreUpdate::TotalScore));
  }
};

struct LeagueLeaderboardEntry {
  int64_t UserId = 0;
  int64_t Score = 0;
};

struct LeagueCommands {
  template <class TPlayerState>
  static CommonEngineCommandRequest UpdateLeagueWithScore(const LeagueScoreUpdate& score, const TPlayerState& state) {
    auto command = MultiplayerEventCommands::CreatePlayerUpdateCommand(state);
    command.GenericPayload.SetPayload(score);
    return command;
  }
};

}  // namespace vexmo::multiplayer
