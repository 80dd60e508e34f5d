#pragma once

namespace vexmo::duel {

struct DuelRules {
  static constexpr const char* GameType = "vkz_engine_v2";
  static constexpr const char* RoomTemplate = "vx_classic_game_template";
  static constexpr const char* MatchmakerTemplate = "vx_classic_game_matchmaking_template";
  static constexpr const char* RankingTemplate = "vx_classic_game_infinite_ranking";

  static constexpr int QuestionsPerRound = 3;
  static constexpr int FinalRoundIndex = 5;
  static constexpr int MostRerolls = 20;         // of a round: whoever is matched into the room downloads them all
  static constexpr int IdleLimitMinutes = 2880;  // after the last move
};

}  // namespace vexmo::duel
