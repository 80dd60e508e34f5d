#pragma once

#include "backend/happenings/HappeningData.h"
#include "engine/core/Function.h"
#include "events/model/EventCustomJsonData.h"
#include "events/model/EventParticipant.h"
#include "events/model/SessionData.h"
#include "ui/seams/TimedEvent.h"
#include "ui/views/ILoadableModel.h"

namespace vexmo::events {

class EventRoom;
class GlobalLeaderboard;

using ui::EventState;

struct EventConfig {
  backend::HappeningData happeningData;
  EventCustomJsonData eventCustomData;
};

// A competition of limited time. Every rebuild of the list makes a new one; whoever has one open keeps it.
class EventData : public ui::ILoadableModel, public ui::TimedEvent {
 public:
  explicit EventData(EventConfig config);  // throws when the client property that configures it is missing

  // What it is
  const backend::HappeningData& Happening() const { return _happening; }
  const EventCustomJsonData& CustomData() const { return _customData; }
  EventCustomJsonData& CustomData() { return _customData; }  // for a meta whose settings override it
  const std::string& GetEventName() const { return _customData.NameKey; }
  const std::string& GetEventDescription() const { return _customData.DescKey; }
  const std::string& GetShortEventDescription() const { return _customData.DescKey; }
  std::string GetDisplayName() const;  // those terms in the player's language; empty where there is none
  std::string GetDisplayDescription() const;
  const std::string& GetHappeningsInstanceId() const { return _happening.Id; }
  std::string GetEventId() const;                                           // 4711-en_GB, the same for every instance
  std::string GetNamespacedEventId(const EventRoom* room = nullptr) const;  // what that room must name to be its room
  bool SupportsLocale() const { return _customData.SupportsLocale(); }
  bool ConfigLoaded() const;

  // When it is, by the server's clock
  EventState GetEventState() const override;
  DateTime StartTimeUtc() const { return _happening.StartTimeUtc; }
  DateTime EndTimeUtc() const { return _happening.EndTimeUtc(); }
  TimeSpan RewardClaimDuration() const { return _happening.RewardClaimDuration; }
  DateTime GetAdjustedStartDateTime() const override { return StartTimeUtc(); }
  DateTime GetAdjustedEndDateTime() const override { return EndTimeUtc(); }
  int GetDuration() const;  // minutes
  TimeSpan GetRemaining() const;

  // Its room. Participants and states are copies.
  void SetRoom(std::shared_ptr<EventRoom> room) { _room = std::move(room); }
  const std::shared_ptr<EventRoom>& Room() const { return _room; }
  bool RoomIsSet() const { return _room != nullptr; }
  std::string GetRoomId() const;                             // empty without one
  std::shared_ptr<EventParticipant> GetLocalPlayer() const;  // none until the player has sent a state
  std::shared_ptr<EventPlayerState> State() const;           // likewise
  bool UserHasPlayed() const { return GetLocalPlayer() != nullptr; }
  int GetScoreForEvent() const;

  // Its ranking: of the room, or of everybody where it has a global leaderboard
  const std::shared_ptr<events::GlobalLeaderboard>& GlobalLeaderboard() const { return _globalLeaderboard; }
  bool IsFullyLoaded() const override;
  void WhenReady(const Action<>& whenReady, const Action<>& onError = {}) const;
  party::LeaderboardParticipants GetAllParticipants() const;
  party::LeaderboardParticipants GetAllParticipantsSorted() const;  // the local player leads those of equal score
  int GetCurrentPositionInEvent() const;                            // 90, 80, 80 and 70 have 0, 1, 1 and 3

  // Its rewards
  std::vector<party::PartyRewardBundle> GetRewards() const;
  bool PositionGivesReward(int position) const;
  // The last bundle for a position that none covers; none only for an event without rewards.
  std::optional<party::PartyRewardBundle> GetRewardForPosition(int position) const;
  std::optional<party::PartyRewardBundle> GetRewardForCurrentPosition() const {
    return GetRewardForPosition(GetCurrentPositionInEvent());
  }
  bool IsUnclaimed() const;  // over, played, and not claimed yet
  bool UserHasClaimedReward() const;

  // The game
  void StartNewGame(SessionData session) { _session = std::move(session); }
  std::shared_ptr<party::LeaderboardAnimationModel> GetLeaderboardAnimationModel() const;  // or none
  void ResetLeaderboardAnimationModel();
  void SetPostGameAnimationScore(int score);

 private:
  void LimitScore(EventParticipant& participant) const;

  backend::HappeningData _happening;
  EventCustomJsonData _customData;
  std::shared_ptr<EventRoom> _room;
  std::shared_ptr<events::GlobalLeaderboard> _globalLeaderboard;
  std::optional<SessionData> _session;
};
using EventList = std::vector<std::shared_ptr<EventData>>;

}  // namespace vexmo::events
