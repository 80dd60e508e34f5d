/*
 * Names the commands of a round-based game and builds the requests for them. The templates turn
 * the game's own records into text and pass only that text on, so the rest needs no template. A
 * request has a name, a dictionary payload and a byte payload, and either payload may stay empty.
 * The engines and the room view later recognise the commands in the history by the same names.
 */
#pragma once

#include "multiplayer/engine/AsyncInvokedCommand.h"

namespace vexmo::multiplayer {

struct RoundBasedCommands {
  static constexpr const char *Join = "join_game", *Invite = "invite_to_game", *Decline = "decline_game",
                              *SubmitRound = "submit_round", *SubmitQuality = "submit_quality",
                              *InitialState = "set_initial_state", *PlayerEndState = "set_player_end_state",
                              *Resign = "resign", *DoNotRecord = "do_not_record";
  static constexpr const char *TimeoutPlayer = "timeout_round_player",
                              *RankingUpdates = "ranking_updates";  // the server's

  using Command = CommonEngineCommandRequest;

  template <class PlayerState>
  static Command CreateJoinCommand(const PlayerState& player) {
    return WithBytes(Join, ToText(player));
  }
  template <class Round>
  static Command CreateSubmitRoundCommand(int roundIndex, double score, const Round& round) {
    return SubmitRoundOf(roundIndex, score, ToText(round));
  }
  template <class Game>
  static Command SetInitialState(const Game& game) {
    return WithBytes(InitialState, ToText(game));
  }
  static Command CreateInviteCommand(std::vector<int64_t> invitees);
  static Command CreateDeclineCommand(int64_t inviter);
  // The quality goes out as decimal text: 80 becomes the two characters "80".
  static Command CreateSubmitGameQualityCommand(int quality) {
    return WithBytes(SubmitQuality, std::to_string(quality));
  }
  static Command SetPlayerEndState(const std::map<std::string, std::string>& state);
  static Command ResignCommand() { return {Resign}; }
  static Command CreateDoNotRecordCommand() { return {DoNotRecord}; }

 private:
  // The empty braces leave the dictionary payload out; SubmitRoundOf() fills it afterwards.
  static Command WithBytes(const char* name, std::string bytes) {
    return {name, {}, ByteArrayPayload(std::move(bytes))};
  }
  static Command SubmitRoundOf(int roundIndex, double score, std::string bytes);
};

}  // namespace vexmo::multiplayer
