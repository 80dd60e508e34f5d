/*
 * Holds the settings of the daily quiz on top of those for free tries, with defaults for what is
 * left out.
 */
#pragma once

#include "solo/single/SingleModeConfig.h"

namespace vexmo::quizzes {

using DailyQuizTierConfig = solo::QuestionRunConfig;

struct DailyQuizConfig : solo::FreeTriesConfig {
  static constexpr const char* key = "DailyMiniQuizConfig";

  bool enabled = false;
  int retryCost = 0;
  std::string eventPopupEventID;
  int ChanceToGetContinuePopup = 50;  // percent
  int ContinuePopupViewCap = 6;
  std::vector<int> rerollCategoryCost, continueCost;  // without prices it isn't for sale
  // Tier numbers run on from tiers into bonusTiers: with 3 and 2 of them, number 3 is the first
  // bonus tier and 4 the last.
  std::vector<DailyQuizTierConfig> tiers, bonusTiers;

  static constexpr auto Fields() {
    using C = DailyQuizConfig;
    return ExtendFields<FreeTriesConfig>(
        Field("enabled", &C::enabled), Field("retryCost", &C::retryCost),
        Field("eventPopupEventID", &C::eventPopupEventID),
        Field("ChanceToGetContinuePopup", &C::ChanceToGetContinuePopup),
        Field("ContinuePopupViewCap", &C::ContinuePopupViewCap), Field("rerollCategoryCost", &C::rerollCategoryCost),
        Field("continueCost", &C::continueCost), Field("tiers", &C::tiers), Field("bonusTiers", &C::bonusTiers));
  }
};

}  // namespace vexmo::quizzes
