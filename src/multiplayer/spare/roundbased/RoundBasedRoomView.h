#pragma once

#include "connector/records/Rankings.h"
#include "multiplayer/client/MultiplayerMethods.h"

namespace vexmo::multiplayer {

enum class RoundStatus { NextRoundPlayable, WaitingForOpponent, Finished, Declined };
enum class PlayerStatus { Active, Resigned, TimedOut, None };

// What the room of a round-based game is, whatever records the game keeps in it. A view holds the room as it last saw
// it, and moves on only with its own moves: make a new one after a refresh. It lives in a std::shared_ptr.
class RoundBasedRoomView : public std::enable_shared_from_this<RoundBasedRoomView> {
 public:
  using EndState = std::map<std::string, std::string>;
  using Rankings = std::vector<connector::RankingUpdate>;

  RoundBasedRoomView(MultiplayerMethods& multiplayerMethods, RoomPtr room);
  virtual ~RoundBasedRoomView() = default;

  const std::string& Id() const { return _room->Id; }
  const std::string& GetRoomId() const { return Id(); }
  bool HasChatThread() const { return _room->ChatThreadId.has_value(); }
  int64_t GetChatThreadId() const { return _room->ChatThreadId.value(); }
  DateTime GetLastUpdated() const { return _room->LastUpdated; }
  DateTime GetCreatedTime() const { return _room->Created; }
  DateTime GetTimeoutTime() const;   // throws once the room is finished
  DateTime GetFinishedTime() const;  // throws until then
  int GetCurrentRoundIndex() const;
  bool IsRecordedGame() const;
  bool IsClientBotRoom() const { return GetClientParameter("isClientBotRoom").has_value(); }
  std::optional<std::string> GetClientParameter(const std::string& key) const;

  bool HasOpponent() const;
  std::optional<RoomParticipant> GetOpponent() const;  // throws where there are several

  RoundStatus GetStatus() const;
  bool HasPlayerJoinedGame(int64_t userId) const;
  PlayerStatus GetPlayerStatus(int64_t userId) const;
  PlayerStatus GetMyPlayerStatus() const { return GetPlayerStatus(Self()); }
  PlayerStatus GetOpponentPlayerStatus() const;
  bool AllPlayersTimedOut() const;

  EndState GetPlayerEndState(int64_t userId) const;
  EndState GetMyEndState() const { return GetPlayerEndState(Self()); }
  void SetMyEndState(const EndState& state) const;

  Rankings GetUpdatedRankings(int64_t userId) const;
  Rankings GetMyUpdatedRankings() const { return GetUpdatedRankings(Self()); }
  Rankings GetOpponentUpdatedRankings() const;

  bool Equals(const RoundBasedRoomView& other) const;

 protected:
  using RoomCallback = MultiplayerMethods::RoomCallback;

  int64_t Self() const { return _multiplayerMethods->GetSelfUserId(); }
  std::vector<ByteArrayPayload> SubmittedRounds(int64_t userId) const;
  ByteArrayPayload StateOf(int64_t userId) const;

  // These throw when the game is over; Leave throws until then.
  void Join(CommandBatch commands, RoomCallback callback);
  void Invoke(CommandBatch commands, RoomCallback callback);
  void Decline(RoomCallback callback);
  void Leave(RoomCallback callback);
  void RequireRunning() const;

 private:
  bool IsFinished() const { return _room->Status == MultiplayerMethods::FinishedGame; }
  const CommandInvocationStack& History() const { return _room->RequireGameState().CommandInvocationStack(); }
  const CommonCommandInvocation* LastOf(std::string_view command, int64_t invoker) const;
  RoomCallback OnAnswer(RoomCallback callback);

  Ref<MultiplayerMethods> _multiplayerMethods;
  RoomPtr _room;
};

}  // namespace vexmo::multiplayer
