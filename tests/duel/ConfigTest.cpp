/*
 * Checks how game settings depend on the player's locale, the screen reader and the kind of game.
 * The locale is set at the start of a test that needs it, because the configs are not handed one.
 */
#include <gtest/gtest.h>

#include "duel/GameBehaviourType.h"
#include "duel/config/ClassicGameConfig.h"
#include "duel/config/SpecialQuizConfig.h"
#include "economy/GameBalanceConfig.h"
#include "platform/ScreenReader.h"
#include "services/language/VXLanguageHelper.h"

namespace vexmo::duel {

namespace {

TEST(DuelConfig, RerollsNeedBothListsAndEyes) {
  services::VXLanguageHelper::SetLocale("en_GB");
  auto config = FromText<ClassicGameConfig>(R"({"RerollCateoriesEnabledLocales": ["en_GB"],
      "SubmitAnswersEveryRoundEnabledLocales": ["en_gb"]})");
  // Only "en_gb" stands in the second list, and it does not match "en_GB"; both lists must hold
  // the exact locale.
  EXPECT_FALSE(config.IsRerollCategoriesEnabled());
  config.SubmitAnswersEveryRoundEnabledLocales.push_back("en_GB");
  EXPECT_TRUE(config.IsRerollCategoriesEnabled());
  platform::ScreenReader::Get().SetEnabled(true);
  EXPECT_FALSE(config.IsRerollCategoriesEnabled());
}

TEST(DuelConfig, QuizSettingsGoByThePlayersLocale) {
  services::VXLanguageHelper::SetLocale("sv_SE");
  EXPECT_FALSE(SpecialQuizConfig{{"SV_se"}}.IsBannerShown());
  const SpecialQuizCustomConfigs custom{{{"Film", "en_GB", false}, {"Film", "sv_SE", true}, {"Sky", "en_GB"}}};
  // Two entries are named Film, and the one for sv_SE is chosen. Sky has an entry for en_GB alone,
  // so nothing is found.
  EXPECT_TRUE(custom.GetConfig("Film")->HideAnswerPercentages);
  EXPECT_FALSE(custom.GetConfig("Sky"));
}

TEST(DuelConfig, OnlySpecialQuizzesSellAnotherTry) {
  const auto retries = FromText<economy::GameBalanceConfig>(
                           R"({"PayToRetryData": {"Price": [20, 40], "EnabledGameModes": {"SpecialQuizzes": true}}})")
                           .PayToRetryData;
  EXPECT_TRUE(retries.GetEnabledByGameBehaviourType(GameBehaviourType::ClassicSpecial));
  EXPECT_FALSE(retries.GetEnabledByGameBehaviourType(GameBehaviourType::ClassicDefault));
  // The list has two prices, so a fifth attempt costs the last one, 40.
  EXPECT_EQ(retries.GetPriceOfAttempt(5), 40);
}

}  // namespace

}  // namespace vexmo::duel
