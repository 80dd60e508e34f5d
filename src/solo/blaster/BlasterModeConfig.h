/*
 * Describes the data of one game mode as nested structs: the configuration is built on the event
 * type, an event holds chapters, and a chapter holds levels. Each struct lists its fields in a
 * table, on top of its base's where it has one. The helper at the end gives read access to the
 * current configuration and event.
 */
#pragma once

#include "solo/chapters/ChapterModeConfig.h"

namespace vexmo::solo {

// Reward nodes stand among a chapter's levels but aren't puzzles, so the service skips them when
// it numbers levels.
enum class BlasterModeLevelType { Regular, Reward };

struct BlasterModeLevelConfig {
  BlasterModeLevelType levelType = BlasterModeLevelType::Regular;
  std::vector<SingleModeLevelRewardConfig> Rewards;
  int numMoves = -1;  // -1: as the level's file says
  std::vector<int> starTargets;
  int levelNumber = -1;  // of the level's file; -1: its running number

  bool IsReward() const { return levelType == BlasterModeLevelType::Reward; }

  static constexpr auto Fields() {
    using L = BlasterModeLevelConfig;
    return FieldTable(Field("levelType", &L::levelType), Field("Rewards", &L::Rewards), Field("numMoves", &L::numMoves),
                      Field("starTargets", &L::starTargets), Field("levelNumber", &L::levelNumber));
  }
};

using BlasterModeChapterConfig = ChapterConfig<BlasterModeLevelConfig>;

struct BlasterModeEventConfig : ChapterEventConfig {
  // The member belongs to the base, so its default is changed here in the constructor.
  BlasterModeEventConfig() { minVersion = "1.27.02"; }

  std::vector<BlasterModeChapterConfig> chapters;

  bool NeedsExternalChapters() const { return true; }  // they take the place of its own

  static constexpr auto Fields() {
    // This function hides the base's, whose fields would be missing from the table if they weren't
    // extended.
    return ExtendFields<ChapterEventConfig>(Field("chapters", &BlasterModeEventConfig::chapters));
  }
};

struct BlasterBoosterShopItem {
  int boosterType = 0;
  int cost = 0;
  int amount = 0;

  static constexpr auto Fields() {
    using I = BlasterBoosterShopItem;
    return FieldTable(Field("boosterType", &I::boosterType), Field("cost", &I::cost), Field("amount", &I::amount));
  }
};

struct BlasterModeConfig : ChapterModeConfig<BlasterModeEventConfig> {
  static constexpr const char* key = "BlasterModeConfig";
  static constexpr const char* modeName = "BlasterMode";

  // The price of one refill, which the energy popup offers as freeTriesCap energy.
  int RefillEnergyCost = 0;
  std::vector<BlasterBoosterShopItem> BlasterShopItems;

  static constexpr auto Fields() {
    return ExtendFields<ChapterModeConfig>(Field("RefillEnergyCost", &BlasterModeConfig::RefillEnergyCost),
                                           Field("BlasterShopItems", &BlasterModeConfig::BlasterShopItems));
  }
};

class BlasterModeConfigHelper {
 public:
  static std::shared_ptr<const BlasterModeConfig> Config();
  static std::shared_ptr<const BlasterModeEventConfig> GetCurrentEventConfig();
};

}  // namespace vexmo::solo
