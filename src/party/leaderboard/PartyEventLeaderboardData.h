#pragma once

#include "party/leaderboard/LeaderboardData.h"
#include "ui/views/IViewModel.h"

namespace vexmo::events {
class EventData;
}

namespace vexmo::party {

// The rows of a leaderboard: one entry for each player, and between them the rewards and a league's zones.
class PartyEventLeaderboardData : public ui::IViewModel {
 public:
  // The players come best first. The local one is moved to the forced index unless that is -1. With sub-headers only
  // the top entries carry their reward; without, all do. The event, if any, gives the zones.
  PartyEventLeaderboardData(bool hasHeader, const LeaderboardParticipants& playersInEvent,
                            const std::vector<PartyRewardBundle>& rewards, int forcedLocalUserPosition,
                            const events::EventData* eventData, bool showRewardSubheaders);

  const LeaderboardRows& Items() const { return _items; }

  // From an index among the players to one in the list, its header counted.
  int GetMergedIndexForEntryIndex(int entryIndex) const;
  int GetMergedIndexForLocalUser() const { return GetMergedIndexForEntryIndex(_localUserIndex); }

 protected:
  static constexpr int TopEntriesWithReward = 3;

  PartyEventLeaderboardData() = default;

  LeaderboardParticipants Init(bool hasHeader, LeaderboardParticipants players, int forcedLocalUserPosition);
  void AddEntry(int rank, std::shared_ptr<ILeaderboardParticipant> player, const PartyRewardBundle* reward);
  // In front of the first entry whose rank, counted from 0, lies in the range; nowhere when there is none.
  void AddSubHeader(std::shared_ptr<LeaderboardData> row, int fromRank, int toRank = INT_MAX);

 private:
  void SetLeagueZoneCells(const events::EventData& event);

  bool _boardHasHeader = false;
  LeaderboardRows _items;
  std::vector<std::shared_ptr<PartyLeaderboardEntryCellData>> _entries;
  int _localUserIndex = 0;
};

}  // namespace vexmo::party
