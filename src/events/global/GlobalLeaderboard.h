#pragma once

#include "backend/statistics/LeaderboardView.h"
#include "engine/core/Promise.h"
#include "party/leaderboard/ILeaderboardParticipant.h"

namespace vexmo::events {

class EventData;

// The monthly ranking of all players of one locale, by their best game. Of each pair of callbacks exactly one is
// called.
class GlobalLeaderboard : public Owner {
 public:
  explicit GlobalLeaderboard(std::string leaderboardId) : _leaderboardId(std::move(leaderboardId)) {}

  // Shared by all events of the same leaderboard.
  static std::shared_ptr<GlobalLeaderboard> CreateForEvent(const EventData& event);
  static void ClearCache();  // at the logout, which leaves a fetch unanswered for ever

  const std::optional<backend::LeaderboardView>& View() const { return _view; }  // the last good answer
  bool Updating() const { return _fetch && _fetch->IsPending(); }
  std::optional<std::string> FullId() const;
  party::LeaderboardParticipants GetParticipants() const;  // the top ones by rank, then the local player

  void GetScores(Action<> onScoreReceived, Action<> onError = {});  // joins a fetch that is under way
  void UpdateScore(int score, Action<> onUpdate, Action<> onError = {});
  // On the board of the month in which the event was joined. From 0; -1 for a player without a rank.
  static void GetClaimPosition(const EventData& event, Action<int> onSuccess, Action<> onError = {});

 private:
  void TakeView(const std::optional<backend::LeaderboardView>& view);

  std::string _leaderboardId;
  std::optional<backend::LeaderboardView> _view;
  std::optional<Promise<>> _fetch;
};

}  // namespace vexmo::events
