/*
 * Finds the room of an ongoing league for the player, first among the rooms already known and then
 * through the matchmaker. The same predicate, by game type and league id, picks the room in both
 * places. The outcome goes to the callback in each case: a room, an error, or a result without a
 * room.
 */
#pragma once

#include "multiplayer/spare/LeagueRoom.h"
#include "multiplayer/spare/MultiplayerEventBackend.h"

namespace vexmo::multiplayer {

template <class TPlayerState, class TRoomObject, class TBytePayload>
class LeagueBackend : public MultiplayerEventBackend<TPlayerState, TRoomObject, TBytePayload> {
  using Base = MultiplayerEventBackend<TPlayerState, TRoomObject, TBytePayload>;
  using Result = CorvelResult<std::shared_ptr<TRoomObject>>;

 public:
  static constexpr const char* LeaguesGameType = GameType::League;
  static constexpr const char* LeagueIdParameterName = "eventId";
  static constexpr const char* MaxParticipantsParameterName = "maxParticipants";

  LeagueBackend(MultiplayerMethods& multiplayerMethods, std::string matchmakerTemplateName)
      : Base(multiplayerMethods), _matchmakerTemplateName(std::move(matchmakerTemplateName)) {}

  static bool IsLeague(const IRoom& room) { return room.GameType == LeaguesGameType; }
  static auto IsSameLeagueId(std::string leagueId) {
    // The id is captured by value, since the predicate is copied into the matchmaking callback and
    // may be used after the caller's string is gone.
    return [leagueId](const IRoom& room) {
      return room.RequireGameState().GameMetadata().ClientParameters.Get(LeagueIdParameterName) == leagueId;
    };
  }
  static bool OnlyStatusOngoing(const TRoomObject& room) { return room.GetStatus() == EventStatus::Ongoing; }

  // The room that the player is in, else the one that the matchmaker gives; none when its answer lists no such room.
  void GetOngoingLeague(const std::string& leagueId, int maxParticipants, typename Base::Callback callback = {}) {
    const auto isWanted = [isSame = IsSameLeagueId(leagueId)](const IRoom& room) {
      // The game type is tested first, so that the state of other rooms isn't asked for;
      // RequireGameState throws when a room has none.
      return IsLeague(room) && isSame(room);
    };
    // The first ongoing match ends the search without a request. A known room of this league in
    // another status is passed over, and the matchmaker is asked.
    for (const auto& room : this->GetRooms(isWanted))
      if (OnlyStatusOngoing(*room)) return callback(Result::CreateWithResult(room));

    // Captures the client by reference and the rest by value, but not this. The backend may
    // therefore be gone when the answer comes, while the MultiplayerMethods must still be there.
    const auto onAnswer = [&client = this->_multiplayerMethods, isWanted,
                           callback](const CorvelResult<MatchmakingResult>& answer) {
      if (answer.HasError()) return callback(Result::CreateWithError("trouble connecting to a league"));
      const MatchmakingResult& match = answer.Result();
      // Any other status is handed on as the text of the error.
      if (match.Status != "done") return callback(Result::CreateWithError(match.Status));
      for (const RoomPtr& room : match.UpdatedRooms)
        if (isWanted(*room)) return callback(Result::CreateWithResult(std::make_shared<TRoomObject>(client, room)));
      // This is a success with a null room, so a caller must check the room as well as the error.
      callback(Result::CreateWithResult(nullptr));
    };
    // Parameters travel as texts: league "a" with 50 participants gives eventId "a" and
    // maxParticipants "50".
    const ParameterList parameters{{LeagueIdParameterName, leagueId},
                                   {MaxParticipantsParameterName, std::to_string(maxParticipants)}};
    this->_multiplayerMethods.StartMatchmaking({{_matchmakerTemplateName}, {{parameters}}}, onAnswer);
  }

 private:
  std::string _matchmakerTemplateName;
};

}  // namespace vexmo::multiplayer
