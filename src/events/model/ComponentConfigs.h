#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/data/Fields.h"

namespace vexmo::events {

// An event runs two components: a meta, which holds the progress between games, and a game mode. Each has a
// configuration of its own as JSON text: one for every locale, or else Custom.

struct LocalisedCustom {
  std::string Locale;  // or "default"
  std::string Custom;

  static constexpr auto Fields() {
    return FieldTable(Field("Locale", &LocalisedCustom::Locale), Field("Custom", &LocalisedCustom::Custom));
  }
};

struct FetchQuestionParams {
  // Game modes tell a missing list from an empty one.
  std::optional<std::vector<std::string>> QuestionIds, TaggedCategoryNames;
  std::optional<std::vector<int>> MaxQuestions, QuestionsToFetch, MinDifficulties, MaxDifficulties;

  static constexpr auto Fields() {
    using P = FetchQuestionParams;
    return FieldTable(Field("QuestionIds", &P::QuestionIds), Field("TaggedCategoryNames", &P::TaggedCategoryNames),
                      Field("MaxQuestions", &P::MaxQuestions), Field("QuestionsToFetch", &P::QuestionsToFetch),
                      Field("MinDifficulties", &P::MinDifficulties), Field("MaxDifficulties", &P::MaxDifficulties));
  }
};

struct MetaConfig {
  std::string ComponentName;
  int EnergyCap = 3;
  int IncreaseEnergyMinutes = 60;
  std::vector<int> PurchaseOneEnergyCost;  // coins, by the player's StaggeredPurchaseCostIndex
  std::optional<std::vector<LocalisedCustom>> LocalisedCustoms;
  std::string Custom;

  static constexpr auto Fields() {
    using C = MetaConfig;
    return FieldTable(Field("ComponentName", &C::ComponentName), Field("EnergyCap", &C::EnergyCap),
                      Field("IncreaseEnergyMinutes", &C::IncreaseEnergyMinutes),
                      Field("PurchaseOneEnergyCost", &C::PurchaseOneEnergyCost),
                      Field("LocalisedCustoms", &C::LocalisedCustoms), Field("Custom", &C::Custom));
  }
};

struct GlobalGameModeConfig {
  std::string ComponentName;
  float ChanceToGetContinuePopup = 0;
  int ContinuePopupViewCap = 3;
  std::vector<int> ContinueCost;  // coins, for one continue after the other
  std::optional<FetchQuestionParams> StandardQuestionParams;
  std::optional<std::vector<LocalisedCustom>> LocalisedCustoms;
  std::string Custom;
  std::string RVEntryPlacement, RVContinuePlacement;

  static constexpr auto Fields() {
    using C = GlobalGameModeConfig;
    return FieldTable(
        Field("ComponentName", &C::ComponentName), Field("ChanceToGetContinuePopup", &C::ChanceToGetContinuePopup),
        Field("ContinuePopupViewCap", &C::ContinuePopupViewCap), Field("ContinueCost", &C::ContinueCost),
        Field("StandardQuestionParams", &C::StandardQuestionParams), Field("LocalisedCustoms", &C::LocalisedCustoms),
        Field("Custom", &C::Custom), Field("RVEntryPlacement", &C::RVEntryPlacement),
        Field("RVContinuePlacement", &C::RVContinuePlacement));
  }
};

// One level of a meta, as it is handed to the game mode.
struct LevelConfig {
  bool SpecialCategory = false;  // named by the first of TaggedCategoryNames
  FetchQuestionParams QuestionParams;
  std::optional<std::vector<LocalisedCustom>> LocalisedCustoms;
  std::string Custom;
  int ScoreGoal = 0;
  int Highscore = 0;

  static constexpr auto Fields() {
    using C = LevelConfig;
    return FieldTable(Field("SpecialCategory", &C::SpecialCategory), Field("QuestionParams", &C::QuestionParams),
                      Field("LocalisedCustoms", &C::LocalisedCustoms), Field("Custom", &C::Custom),
                      Field("ScoreGoal", &C::ScoreGoal), Field("Highscore", &C::Highscore));
  }
};

}  // namespace vexmo::events
