#pragma once

#include "events/leagues/LocaleLeagueSlotFilter.h"
#include "party/rewards/PartyRewardBundle.h"

namespace vexmo::events {

// The client property that an event's ClientRewardsSettingsKey names.
struct RewardsSettings {
  std::vector<party::PartyRewardBundle> BaseRewards;
  std::vector<LocaleLeagueSlotFilter<std::vector<party::PartyRewardBundle>>> RewardsOverrides;  // the last match holds

  static constexpr auto Fields() {
    return FieldTable(Field("BaseRewards", &RewardsSettings::BaseRewards),
                      Field("RewardsOverrides", &RewardsSettings::RewardsOverrides));
  }
};

struct LeagueChestData {
  std::string League;
  int Score = 0;  // that opens it
  std::vector<economy::PartyRewardItem> Rewards;

  static constexpr auto Fields() {
    using C = LeagueChestData;
    return FieldTable(Field("League", &C::League), Field("Score", &C::Score), Field("Rewards", &C::Rewards));
  }
};

// The one that its ClientChestRewardsSettingsKey names.
struct LeagueChestConfig {
  std::vector<LeagueChestData> Chests;

  static constexpr auto Fields() { return FieldTable(Field("Chests", &LeagueChestConfig::Chests)); }
};

}  // namespace vexmo::events
