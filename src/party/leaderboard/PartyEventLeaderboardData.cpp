/*
 * Puts the players, rewards and league zones of an event into one list. Init first moves the local
 * player, then an entry is added for each player, and only then are the other rows inserted,
 * because they look for an entry to stand in front of. _entries keeps just the players and _items
 * the whole list, which lets an index be translated from one to the other.
 */
#include "party/leaderboard/PartyEventLeaderboardData.h"

#include <ranges>

#include "engine/core/Numbers.h"
#include "events/leagues/SlottedLeagueHelpers.h"

namespace vexmo::party {

PartyEventLeaderboardData::PartyEventLeaderboardData(bool hasHeader, const LeaderboardParticipants& playersInEvent,
                                                     const std::vector<PartyRewardBundle>& rewards,
                                                     int forcedLocalUserPosition, const events::EventData* eventData,
                                                     bool showRewardSubheaders) {
  const LeaderboardParticipants players = Init(hasHeader, playersInEvent, forcedLocalUserPosition);
  for (int index = 0, rank = 0; index < std::ssize(players); ++index) {
    const bool isMoved = forcedLocalUserPosition >= 0 && players[index]->IsLocalUser();  // its score belongs elsewhere
    // Equal scores share a rank and the next one skips ahead: 90, 80, 80, 70 give 0, 1, 1, 3,
    // shown as 1, 2, 2, 4.
    if (isMoved || (index > 0 && players[index]->Score() != players[index - 1]->Score())) rank = index;
    // Goes by rank, not index, so all who tie for third show the reward.
    const bool showsReward = !showRewardSubheaders || rank < TopEntriesWithReward;
    AddEntry(rank, players[index], showsReward ? PartyRewardBundle::ForPosition(rewards, rank) : nullptr);
  }
  if (showRewardSubheaders)
    for (size_t index = TopEntriesWithReward; index < rewards.size(); ++index)
      AddSubHeader(std::make_shared<PartyLeaderboardRewardCellData>(rewards[index]), rewards[index].FromPos);
  if (eventData) SetLeagueZoneCells(*eventData);
}

int PartyEventLeaderboardData::GetMergedIndexForEntryIndex(int entryIndex) const {
  if (_entries.empty()) return _boardHasHeader;
  const auto& entry = _entries[Clamp(entryIndex, 0, int(_entries.size()) - 1)];
  // The header adds one row: with a header and one line above entry 3, that entry is item 4 and
  // the result is 5.
  return int(std::find(_items.begin(), _items.end(), entry) - _items.begin()) + _boardHasHeader;
}

LeaderboardParticipants PartyEventLeaderboardData::Init(bool hasHeader, LeaderboardParticipants players,
                                                        int forcedLocalUserPosition) {
  _boardHasHeader = hasHeader;
  const auto found = std::ranges::find_if(players, &ILeaderboardParticipant::IsLocalUser);
  if (found == players.end()) return players;
  _localUserIndex = forcedLocalUserPosition < 0 ? int(found - players.begin())
                                                : std::min(forcedLocalUserPosition, int(players.size()) - 1);
  // Copied out, since erasing invalidates the iterator.
  const auto local = *found;
  players.erase(found);
  players.insert(players.begin() + _localUserIndex, local);
  return players;
}

void PartyEventLeaderboardData::AddEntry(int rank, std::shared_ptr<ILeaderboardParticipant> player,
                                         const PartyRewardBundle* reward) {
  _entries.push_back(std::make_shared<PartyLeaderboardEntryCellData>(rank + 1, std::move(player), reward));
  _items.push_back(_entries.back());
}

void PartyEventLeaderboardData::AddSubHeader(std::shared_ptr<LeaderboardData> row, int fromRank, int toRank) {
  // Position is rank + 1, so the first test means a rank of at least fromRank. Through a tie a
  // rank may be vacant: from 3 with ranks 0, 1, 2, 2, 4, the row goes above the entry of rank 4.
  const auto entry = std::ranges::find_if(
      _entries, [&](const auto& each) { return each->Position() > fromRank && each->Position() - 1 <= toRank; });
  if (entry != _entries.end()) _items.insert(std::find(_items.begin(), _items.end(), *entry), std::move(row));
}

void PartyEventLeaderboardData::SetLeagueZoneCells(const events::EventData& event) {
  if (!events::SlottedLeagueHelpers::EnabledLeagues(&event)) return;
  const auto league = events::SlottedLeagueHelpers::GetRoomLeague(event);
  if (!league) return;
  const auto addZone = [this](int rank, int change) {
    AddSubHeader(std::make_shared<LeaguesLeaderboardZonesCellData>(rank, change), rank);
  };
  // Thresholds are places from 1, and 0 means no zone. Promotion at 5 puts the line before rank 5,
  // the sixth place; demotion at 16 puts it before rank 15, the sixteenth.
  if (league->PromotionThreshold > 0) addZone(league->PromotionThreshold, +1);
  if (league->DemotionThreshold > 0) addZone(league->DemotionThreshold - 1, -1);
}

}  // namespace vexmo::party
