/*
 * Looks up special quiz settings for the player's current locale.
 */
#include "duel/config/SpecialQuizConfig.h"

#include <algorithm>

#include "engine/core/Strings.h"
#include "services/language/VXLanguageHelper.h"

namespace vexmo::duel {

bool SpecialQuizConfig::IsBannerShown() const {
  const std::string locale = services::VXLanguageHelper::GetCurrentLocale();
  // An empty list excludes nobody, so the banner is shown.
  return std::ranges::none_of(ExcludedLocalesPopup, [&](const auto& each) { return EqualsIgnoringCase(each, locale); });
}

std::optional<SpecialQuizCustomConfig> SpecialQuizCustomConfigs::GetConfig(std::string_view quizName) const {
  const std::string locale = services::VXLanguageHelper::GetCurrentLocale();
  // The first entry that matches both wins, and unlike the banner's check this one minds the case
  // of the locale.
  for (const SpecialQuizCustomConfig& config : Configs)
    if (config.QuizName == quizName && config.Locale == locale) return config;
  return std::nullopt;
}

}  // namespace vexmo::duel
