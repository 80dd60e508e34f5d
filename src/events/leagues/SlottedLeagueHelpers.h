#pragma once

#include "events/leagues/RewardsSettings.h"
#include "events/leagues/SlottedLeagueSettings.h"

namespace vexmo::events {

class EventData;

struct LeagueResult {
  LeagueInstance NewLeague, PreviousLeague;
  int Direction = 0;  // 1 up and -1 down, also at the ends of the ladder, where the league stays
};

// An event's league and slot, and what follows from them. The client properties are read at every call; where they are
// missing, leagues and schedule are off.
class SlottedLeagueHelpers {
 public:
  using LeagueId = std::optional<std::string>;

  static SlottedLeagueSettings GetSettings(const EventData& event);
  static bool EnabledLeagues(const EventData* event);
  static bool AutoRestartLeagueEnabled(const EventData* event);

  static LeagueId GetPlayerLeague(const EventData& event);  // as stored for the event's series
  static void SavePlayerLeague(const EventData& event, const std::string& league);
  static LeagueId GetCurrentLeagueOrDefault(const SlottedLeagueSettings& settings, const LeagueId& playerLeague);
  // The room's, or without a room the player's, or the lowest. None while leagues are off.
  static LeagueId GetRoomLeagueOrDefault(const SlottedLeagueSettings& settings, const EventData& event);
  static LeagueId GetRoomLeagueOrDefault(const EventData& event) {
    return GetRoomLeagueOrDefault(GetSettings(event), event);
  }
  static std::optional<LeagueInstance> GetRoomLeague(const EventData& event);  // none when the ladder lacks it
  static std::string GetLeagueDisplayName(const std::string& leagueId);

  static int GetSlot(const SlottedLeagueSettings& settings, const EventData& event);
  static std::string GetConfigId(const LeagueId& league, int slot);  // gold/3-base
  static std::vector<party::PartyRewardBundle> GetRewardBundle(const EventData& event);
  static std::optional<LeagueChestData> GetChestData(const EventData& event);

  // So many steps from the room's league, as far as the ladder goes.
  static std::optional<LeagueInstance> NextLeague(const EventData& event, int change);
  static std::optional<LeagueInstance> GetPromotionLeague(const EventData& event) { return NextLeague(event, +1); }
  static std::optional<LeagueInstance> GetDemotionLeague(const EventData& event) { return NextLeague(event, -1); }
  // For a final position, counted from 0. No change when the room names no known league.
  static LeagueResult GetNextPlayerLeague(const EventData& event, int position);
  static LeagueResult GetNextPlayerLeague(const EventData& event);
};

}  // namespace vexmo::events
