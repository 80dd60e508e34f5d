#pragma once

#include "engine/data/Fields.h"

namespace vexmo::duel {

// How the server tunes the duel: backend::ClientProperty<ClassicGameConfig>(ClassicGameConfig::key).
struct ClassicGameConfig {
  static constexpr std::string_view key = "ClassicGameConfig";

  int MinutesBetweenMigrationAttempt = 1440;
  int PercentImageQuestions = 20;
  std::vector<std::string> SubmitAnswersEveryRoundEnabledLocales;
  std::vector<int> RerollCategoryCost;
  std::vector<std::string> RerollCateoriesEnabledLocales;  // so spelled by the server

  static bool HasLocale(const std::vector<std::string>& locales, std::string_view locale);
  // Whether a round's answers go out before the next category is chosen.
  bool IsSubmitAnswersEveryRoundEnabled() const;
  bool IsRerollCategoriesEnabled() const;

  static constexpr auto Fields() {
    using C = ClassicGameConfig;
    return FieldTable(Field("MinutesBetweenMigrationAttempt", &C::MinutesBetweenMigrationAttempt),
                      Field("PercentImageQuestions", &C::PercentImageQuestions),
                      Field("SubmitAnswersEveryRoundEnabledLocales", &C::SubmitAnswersEveryRoundEnabledLocales),
                      Field("RerollCategoryCost", &C::RerollCategoryCost),
                      Field("RerollCateoriesEnabledLocales", &C::RerollCateoriesEnabledLocales));
  }
};

}  // namespace vexmo::duel
