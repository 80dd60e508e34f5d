/*
 * Works out which league, slot, rewards and chest belong to an event, from client properties, the
 * event's room and the player's public document. The league comes from the room if one is set,
 * else from the stored progress, else from the foot of the ladder; together with the slot it picks
 * the reward configuration. Promotion works on ladder positions, so the order of Instances decides
 * what up and down mean. Nothing is kept here between calls.
 */
#include "events/leagues/SlottedLeagueHelpers.h"

#include "account/LocalPlayer.h"
#include "backend/HubModules.h"
#include "engine/core/Strings.h"
#include "events/model/EventData.h"
#include "events/model/EventRoom.h"
#include "services/language/VXLanguageHelper.h"
#include "services/texts/ScriptLocalization.h"
#include "tracking/CrashReportModule.h"

namespace vexmo::events {

using backend::ClientProperty;
using LeagueId = SlottedLeagueHelpers::LeagueId;

namespace {
// -1 when there is no room, or its league isn't on the ladder.
int IndexOfRoomLeague(const std::vector<LeagueInstance>& ladder, const EventData& event) {
  const LeagueId league = event.RoomIsSet() ? event.Room()->League() : std::nullopt;
  // An empty league equals no Id, so an event without a room also ends in -1.
  const auto found = std::ranges::find_if(ladder, [&](const LeagueInstance& each) { return each.Id == league; });
  return found == ladder.end() ? -1 : int(found - ladder.begin());
}
}  // namespace

SlottedLeagueSettings SlottedLeagueHelpers::GetSettings(const EventData& event) {
  return ClientProperty<SlottedLeagueSettings>(event.CustomData().ClientGameSettingsKey);
}

bool SlottedLeagueHelpers::EnabledLeagues(const EventData* event) {
  // The order matters: a null event, or one without UseAppSettings, is answered before the
  // settings are read.
  return event && event->CustomData().UseAppSettings && GetSettings(*event).Leagues.Enabled;
}

bool SlottedLeagueHelpers::AutoRestartLeagueEnabled(const EventData* event) {
  return event && event->CustomData().UseAppSettings && GetSettings(*event).Leagues.AutoRestartEnabled;
}

LeagueId SlottedLeagueHelpers::GetPlayerLeague(const EventData& event) {
  const auto& leagues = account::PublicState().Document().LeagueProgresses;
  // Keyed by TrackingName, so events that share that name share the player's league too.
  const auto found = leagues.find(event.CustomData().TrackingName);
  return found == leagues.end() ? std::nullopt : found->second.CurrentLeague;
}

void SlottedLeagueHelpers::SavePlayerLeague(const EventData& event, const std::string& league) {
  auto& publicState = account::PublicState();
  publicState.Document().LeagueProgresses[event.CustomData().TrackingName] = {league};
  publicState.Save(true);
}

LeagueId SlottedLeagueHelpers::GetCurrentLeagueOrDefault(const SlottedLeagueSettings& settings,
                                                         const LeagueId& playerLeague) {
  const auto& ladder = settings.Leagues.Instances;
  // A stored league is passed on without a look at the ladder; the empty test keeps front() off an
  // empty one.
  return playerLeague || ladder.empty() ? playerLeague : ladder.front().Id;
}

LeagueId SlottedLeagueHelpers::GetRoomLeagueOrDefault(const SlottedLeagueSettings& settings, const EventData& event) {
  if (!settings.Leagues.Enabled) return std::nullopt;
  // Once a room is set, its league is the answer even if it is none; the player's own isn't
  // consulted.
  return event.RoomIsSet() ? event.Room()->League() : GetCurrentLeagueOrDefault(settings, GetPlayerLeague(event));
}

std::optional<LeagueInstance> SlottedLeagueHelpers::GetRoomLeague(const EventData& event) {
  const auto ladder = GetSettings(event).Leagues.Instances;
  const int index = IndexOfRoomLeague(ladder, event);
  return index < 0 ? std::nullopt : std::optional(ladder[index]);
}

std::string SlottedLeagueHelpers::GetLeagueDisplayName(const std::string& leagueId) {
  return FillIn(Terms::question_streak_leagues(),
                {services::Localisation::Text("question_streak_leagues_" + leagueId)});
}

int SlottedLeagueHelpers::GetSlot(const SlottedLeagueSettings& settings, const EventData& event) {
  return settings.PermanentSchedule.SlotAt(event.StartTimeUtc());
}

std::string SlottedLeagueHelpers::GetConfigId(const LeagueId& league, int slot) {
  return fmt::format("{}/{}-base", league.value_or(""), slot);
}

std::vector<party::PartyRewardBundle> SlottedLeagueHelpers::GetRewardBundle(const EventData& event) {
  const SlottedLeagueSettings settings = GetSettings(event);
  const auto rewards = ClientProperty<RewardsSettings>(event.CustomData().ClientRewardsSettingsKey);
  const int slot = GetSlot(settings, event);
  const LeagueId league = GetRoomLeagueOrDefault(settings, event);

  std::string configId = GetConfigId(league, slot);
  const auto* bundles = &rewards.BaseRewards;
  // Each match appends its TrackingId, though only the last one's bundles are returned: gold in
  // slot 3 with matches a and b gives gold/3-base/a/b and the bundles of b.
  for (const auto& each : rewards.RewardsOverrides)
    if (each.Match(services::VXLanguageHelper::GetCurrentLocale(), league, slot)) {
      configId += "/" + each.TrackingId;
      bundles = &each.Config;
    }

  const std::string key =
      fmt::format("{}-{}-RewardsConfigId", event.CustomData().TrackingName, event.StartTimeUtc().ToString());
  Log::Information("{}: {}", key, configId);
  tracking::CrashReportModule::SetKey(key, configId);
  return *bundles;
}

std::optional<LeagueChestData> SlottedLeagueHelpers::GetChestData(const EventData& event) {
  const LeagueId league = GetRoomLeagueOrDefault(event);
  for (const LeagueChestData& chest :
       ClientProperty<LeagueChestConfig>(event.CustomData().ClientChestRewardsSettingsKey).Chests)
    if (chest.League == league.value_or("")) return chest;
  return std::nullopt;
}

std::optional<LeagueInstance> SlottedLeagueHelpers::NextLeague(const EventData& event, int change) {
  const auto ladder = GetSettings(event).Leagues.Instances;
  if (ladder.empty()) return std::nullopt;
  // A league that isn't on the ladder enters as -1, one step below the lowest, so +1 gives the
  // lowest, and so does -1 after clamping.
  return ladder[Clamp(IndexOfRoomLeague(ladder, event) + change, 0, int(ladder.size()) - 1)];
}

LeagueResult SlottedLeagueHelpers::GetNextPlayerLeague(const EventData& event, int position) {
  const auto current = GetRoomLeague(event);
  if (!current) {
    // Only the Id is filled in. Both sides are the same and Direction stays 0.
    const LeagueInstance own{.Id = GetCurrentLeagueOrDefault(GetSettings(event), GetPlayerLeague(event)).value_or("")};
    return {own, own};
  }
  // Demotion is tested first and wins where the ranges overlap. With thresholds 3 and 8, positions
  // 0 to 2 go up, 3 to 6 stay, and 7 and beyond go down.
  const int direction = position + 1 >= current->DemotionThreshold ? -1
                        : position < current->PromotionThreshold   ? +1
                                                                   : 0;
  // The room's league was found, so the ladder isn't empty and NextLeague has a value.
  return {*NextLeague(event, direction), *current, direction};
}

LeagueResult SlottedLeagueHelpers::GetNextPlayerLeague(const EventData& event) {
  return GetNextPlayerLeague(event, event.GetCurrentPositionInEvent());
}

}  // namespace vexmo::events
