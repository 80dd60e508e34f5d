#pragma once

#include "engine/data/Fields.h"

namespace vexmo::duel {

struct SpecialQuizConfig {
  static constexpr std::string_view key = "SpecialQuizConfig";

  std::vector<std::string> ExcludedLocalesPopup;

  bool IsBannerShown() const;  // in the list of new games, for the player's locale

  static constexpr auto Fields() {
    return FieldTable(Field("ExcludedLocalesPopup", &SpecialQuizConfig::ExcludedLocalesPopup));
  }
};

struct SpecialQuizCustomConfigAnswer {
  int Index = 0;

  static constexpr auto Fields() { return FieldTable(Field("Index", &SpecialQuizCustomConfigAnswer::Index)); }
};

// Fixes what the opponent answers in one quiz and one locale.
struct SpecialQuizCustomConfig {
  std::string QuizName;
  std::string Locale;
  bool HideAnswerPercentages = false;
  std::vector<SpecialQuizCustomConfigAnswer> Answers;  // one for each question, in order

  static constexpr auto Fields() {
    using C = SpecialQuizCustomConfig;
    return FieldTable(Field("QuizName", &C::QuizName), Field("Locale", &C::Locale),
                      Field("HideAnswerPercentages", &C::HideAnswerPercentages), Field("Answers", &C::Answers));
  }
};

struct SpecialQuizCustomConfigs {
  static constexpr std::string_view key = "SpecialQuizCustom";

  std::vector<SpecialQuizCustomConfig> Configs;

  std::optional<SpecialQuizCustomConfig> GetConfig(std::string_view quizName) const;  // for the player's locale

  static constexpr auto Fields() { return FieldTable(Field("Configs", &SpecialQuizCustomConfigs::Configs)); }
};

}  // namespace vexmo::duel
