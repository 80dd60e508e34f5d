#pragma once

#include <string>

namespace vexmo::multiplayer {

// The game type of a room chooses its rules.
struct GameType {
  static constexpr const char* MultiplayerEvent = "event_multiplayer";
  static constexpr const char* League = "leagues";
  static constexpr const char* RoundBased = "round_based";
  static constexpr const char* RecordedRoundBased = "recorded_round_based";
  static constexpr const char* Happenings = "happenings";
  static constexpr const char* PartyEvent = "question_based_event_engine";

  std::string Identifier;
};

void RegisterGameRules();  // of those that are played

}  // namespace vexmo::multiplayer
