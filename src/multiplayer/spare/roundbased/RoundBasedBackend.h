/*
 * Gives a game typed access to its round-based rooms. The lobby underneath finds, creates and
 * matches rooms as plain RoomPtr; the templates here turn a player's record into a join command on
 * the way in and wrap the room in a TRoundObject on the way out. Rooms that are already known are
 * wrapped at once, those from requests only in the callback. The result type at the end does the
 * same for a matchmaking answer, through a mapper that the caller supplies.
 */
#pragma once

#include "multiplayer/spare/roundbased/RoundBasedLobby.h"
#include "multiplayer/spare/roundbased/RoundBasedRoom.h"

namespace vexmo::multiplayer {

// The rooms of a round-based game as views of its own class, each one newly made.
template <class TPlayerState, IRoundBasedRound TRoundPayload, class TRoundObject>
class RoundBasedBackend : public RoundBasedLobby {
 public:
  using RoundBasedLobby::RoundBasedLobby;
  using RoomObject = std::shared_ptr<TRoundObject>;
  using Callback = ResultCallback<RoomObject>;

  std::vector<RoomObject> GetAllSentInvites() const { return ViewsOf(SentInvites()); }
  std::vector<RoomObject> GetAllReceivedInvites() const { return ViewsOf(ReceivedInvites()); }
  std::vector<RoomObject> GetAllCurrentRooms() const { return ViewsOf(CurrentRooms()); }  // with the sent invitations
  // Null when the lobby finds no such room. Two calls for one id give two objects, so compare them
  // with Equals() and not by pointer.
  RoomObject GetRoom(const std::string& id) const {
    const RoomPtr room = FindRoom(id);
    return room ? std::make_shared<TRoundObject>(_multiplayerMethods, room) : nullptr;
  }

  void CreateNewRoomAndInviteFriend(const RoomTemplateName& roomTemplate, const TPlayerState& myPlayerState,
                                    const std::vector<Invitee>& invitees, const ClientParameters& parameters = {},
                                    Callback callback = {}) {
    Create(roomTemplate, RoundBasedCommands::CreateJoinCommand(myPlayerState), invitees, parameters,
           WithView(callback));
  }
  void FindRoundBasedRecording(const std::vector<RoomTemplateName>& roomTemplates,
                               const std::string& namespaceForRecording, const RecordingQualityPayload& desiredQuality,
                               Callback callback = {}) {
    FindRoundBasedRecording(roomTemplates, namespaceForRecording, desiredQuality, {"bucketed_quality_matchmaker"}, {},
                            callback);
  }
  // Unlike the other two requests this one sends no join command, so it takes no player record.
  void FindRoundBasedRecording(const std::vector<RoomTemplateName>& roomTemplates,
                               const std::string& namespaceForRecording, const RecordingQualityPayload& desiredQuality,
                               const MatchmakerTemplateName& matchmaker, const ClientParameters& parameters,
                               Callback callback = {}) {
    FindRecording(roomTemplates, namespaceForRecording, desiredQuality, matchmaker, parameters, WithView(callback));
  }
  void StartSimpleTwoPlayerMatchmaking(const MatchmakerTemplateName& matchmaker, const std::string& poolId,
                                       const TPlayerState& myPlayerState, const ClientParameters& parameters = {},
                                       Callback callback = {}) {
    FindOpponent(matchmaker, poolId, RoundBasedCommands::CreateJoinCommand(myPlayerState), parameters,
                 WithView(callback));
  }

 private:
  std::vector<RoomObject> ViewsOf(const std::vector<RoomPtr>& rooms) const {
    std::vector<RoomObject> views;
    for (const RoomPtr& room : rooms) views.push_back(std::make_shared<TRoundObject>(_multiplayerMethods, room));
    return views;
  }
  RoomCallback WithView(const Callback& callback) const {
    // The lambda holds a reference to the client and not to this backend, so the client has to
    // live until the answer comes. The callback is a copy.
    return [&client = _multiplayerMethods, callback](const CorvelResult<RoomPtr>& answer) {
      callback(answer.Select([&](const RoomPtr& room) { return std::make_shared<TRoundObject>(client, room); }));
    };
  }
};

template <class TRoundObject>
struct RoundBasedMatchmakingResult {
  using MatchmakingResponseRoomMapper =
      std::function<std::shared_ptr<TRoundObject>(RoomPtr, const RoomParticipant* inviterOrInvitee)>;

  std::string Status, RoomId, MatchId;
  std::vector<std::shared_ptr<TRoundObject>> UpdatedRooms;

  // The mapper runs during construction, once for each updated room and in their order. Its second
  // argument is null here, so it must cope without a participant; what it returns is stored as it
  // is, null too.
  RoundBasedMatchmakingResult(const MatchmakingResult& result, const MatchmakingResponseRoomMapper& mapper)
      : Status(result.Status), RoomId(result.RoomId), MatchId(result.MatchId) {
    for (const RoomPtr& room : result.UpdatedRooms) UpdatedRooms.push_back(mapper(room, nullptr));
  }
};

}  // namespace vexmo::multiplayer
