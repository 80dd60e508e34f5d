/*
 * Describes a tiles board: its categories, the scores that unlock them, and the values for energy
 * and continues. An event either brings a TilesConfig of its own or points to TilesAppSettings,
 * whose base config TilesHelpers merges with the overrides that match. In the second case
 * Categories is built anew from CategoriesMinimal after the merge.
 */
#pragma once

#include "events/leagues/LocaleLeagueSlotFilter.h"
#include "events/leagues/SlottedLeagueSettings.h"
#include "events/metas/tiles/TilesCategory.h"

namespace vexmo::events {

// A category in short form; TilesHelpers fills in the question limits from the surrounding config.
struct CategoryMinimal {
  std::string Id;
  bool Special = false;
  std::string DisplayName;

  static constexpr auto Fields() {
    using M = CategoryMinimal;
    return FieldTable(Field("Id", &M::Id), Field("Special", &M::Special), Field("DisplayName", &M::DisplayName));
  }
};

struct TilesConfig {
  std::string ScoreIcon;            // an address
  // With {5, 10} the first category is free, the second needs an event score of 5, the third 15
  // and the fourth 25. An empty list makes them all free.
  std::vector<int> ScoresToUnlock;  // the steps from one unlock to the next; the last one repeats
  // Counts different categories, not games; 0 or less turns the forcing off.
  int ForceLeaderboardAfterPlayedCategories = 0;
  int MaxScore = 0;  // of one category
  std::vector<TilesCategory> Categories;

  // These count only in the settings of an event with UseAppSettings.
  std::vector<CategoryMinimal> CategoriesMinimal;
  // Below 1 it is not passed on to the questions.
  int QuestionsToFetch = 0;
  int MinDifficulties = 0, MaxDifficulties = 100;
  float ChanceToGetContinuePopup = 0;
  int ContinuePopupViewCap = 3;
  std::vector<int> ContinueCost;
  int EnergyCap = 3;
  int IncreaseEnergyMinutes = 60;
  std::vector<int> PurchaseOneEnergyCost;

  static constexpr auto Fields() {
    using C = TilesConfig;
    return FieldTable(Field("ScoreIcon", &C::ScoreIcon), Field("ScoresToUnlock", &C::ScoresToUnlock),
                      Field("ForceLeaderboardAfterPlayedCategories", &C::ForceLeaderboardAfterPlayedCategories),
                      Field("MaxScore", &C::MaxScore), Field("Categories", &C::Categories),
                      Field("CategoriesMinimal", &C::CategoriesMinimal),
                      Field("QuestionsToFetch", &C::QuestionsToFetch), Field("MinDifficulties", &C::MinDifficulties),
                      Field("MaxDifficulties", &C::MaxDifficulties),
                      Field("ChanceToGetContinuePopup", &C::ChanceToGetContinuePopup),
                      Field("ContinuePopupViewCap", &C::ContinuePopupViewCap), Field("ContinueCost", &C::ContinueCost),
                      Field("EnergyCap", &C::EnergyCap), Field("IncreaseEnergyMinutes", &C::IncreaseEnergyMinutes),
                      Field("PurchaseOneEnergyCost", &C::PurchaseOneEnergyCost));
  }
};

using TilesConfigOverride = Json;  // any members of TilesConfig

// The client property that the event's ClientGameSettingsKey names.
struct TilesAppSettings : SlottedLeagueSettings {
  TilesConfig BaseGameConfig;
  // Applied in this order, so a later match overwrites the members it shares with an earlier one.
  std::vector<LocaleLeagueSlotFilter<TilesConfigOverride>> GameConfigOverrides;

  static constexpr auto Fields() {
    return ExtendFields<SlottedLeagueSettings>(Field("BaseGameConfig", &TilesAppSettings::BaseGameConfig),
                                               Field("GameConfigOverrides", &TilesAppSettings::GameConfigOverrides));
  }
};

}  // namespace vexmo::events
