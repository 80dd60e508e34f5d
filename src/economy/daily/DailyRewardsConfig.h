/*
 * Holds the daily reward settings as nested data: a config has days, and a day has items. Each
 * type maps its members to names through Fields(), and the manager reads the whole as a client
 * property under key.
 */
#pragma once

#include <string>
#include <vector>

#include "engine/data/Fields.h"

namespace vexmo::economy {

struct DailyRewardItemData {
  // Type is compared with these as exact text; another value gets no icon and isn't paid.
  static constexpr std::string_view Tickets = "Tickets", Coins = "Coins";

  std::string Type;
  int Amount = 0;

  static constexpr auto Fields() {
    return FieldTable(Field("Type", &DailyRewardItemData::Type), Field("Amount", &DailyRewardItemData::Amount));
  }
};

struct DailyRewardData {
  // The manager finds a reward by this number, but the display goes by position, so the two agree
  // when entry 0 holds day 0, entry 1 day 1 and so on.
  int RewardDay = 0;  // of the streak, from 0
  std::vector<DailyRewardItemData> Items;

  static constexpr auto Fields() {
    return FieldTable(Field("RewardDay", &DailyRewardData::RewardDay), Field("Items", &DailyRewardData::Items));
  }
};

struct DailyRewardsConfig {
  static constexpr const char* key = "DailyArenaRewards";

  bool Enabled = false;
  bool RestartOnComplete = false;  // else the last day repeats
  std::string View;                // "Home"; "Arena" or nothing for the party screen
  std::vector<DailyRewardData> DailyRewardsArray;

  static constexpr auto Fields() {
    using C = DailyRewardsConfig;
    return FieldTable(Field("Enabled", &C::Enabled), Field("RestartOnComplete", &C::RestartOnComplete),
                      Field("View", &C::View), Field("DailyRewardsArray", &C::DailyRewardsArray));
  }
};

}  // namespace vexmo::economy
