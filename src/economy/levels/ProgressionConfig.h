#pragma once

#include <optional>
#include <vector>

#include "economy/rewards/PartyRewardItem.h"

namespace vexmo::economy {

// What a level opens: an item of the avatar, a quiz, or a plain switch such as "chat".
struct UnlockableFeature {
  static constexpr std::string_view Product = "product", Quiz = "quiz";

  std::string name;
  std::string type;
  int unlocksAtLevel = 0;
  std::optional<std::string> locale;  // none: all

  static constexpr auto Fields() {
    using F = UnlockableFeature;
    return FieldTable(Field("name", &F::name), Field("type", &F::type), Field("unlocksAtLevel", &F::unlocksAtLevel),
                      Field("locale", &F::locale));
  }
};

struct LevelReward {
  PartyRewardItemType Type{};
  std::string Icon;  // of a product: its name, and that of its picture
  int Amount = 0;

  PartyRewardItem ToPartyRewardItem() const { return {Type, Amount, Icon}; }

  static constexpr auto Fields() {
    return FieldTable(Field("Type", &LevelReward::Type), Field("Icon", &LevelReward::Icon),
                      Field("Amount", &LevelReward::Amount));
  }
};

struct LevelConfig {
  int level = 0;
  int deltaXP = 0;  // stars from the level before
  std::vector<LevelReward> rewards;

  static constexpr auto Fields() {
    return FieldTable(Field("level", &LevelConfig::level), Field("deltaXP", &LevelConfig::deltaXP),
                      Field("rewards", &LevelConfig::rewards));
  }
};

struct ProgressionConfig {
  static constexpr const char* key = "ProgressionConfig";

  bool enabled = false;
  int maxLevel = 0;
  std::vector<UnlockableFeature> features;
  std::vector<LevelConfig> levels;
  std::vector<LevelReward> conversionRewards;  // the most that catching up on several levels pays
  int quizAvailabilityTimeHours = 48;

  static constexpr auto Fields() {
    using C = ProgressionConfig;
    return FieldTable(Field("enabled", &C::enabled), Field("maxLevel", &C::maxLevel), Field("features", &C::features),
                      Field("levels", &C::levels), Field("conversionRewards", &C::conversionRewards),
                      Field("quizAvailabilityTimeHours", &C::quizAvailabilityTimeHours));
  }
};

}  // namespace vexmo::economy
