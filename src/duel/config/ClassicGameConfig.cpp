/*
 * Decides by the player's current locale which of the duel's options are on.
 */
#include "duel/config/ClassicGameConfig.h"

#include <algorithm>

#include "platform/ScreenReader.h"
#include "services/language/VXLanguageHelper.h"

namespace vexmo::duel {

using services::VXLanguageHelper;

bool ClassicGameConfig::HasLocale(const std::vector<std::string>& locales, std::string_view locale) {
  // The match is exact, case included, and an empty list turns the option off everywhere.
  return std::ranges::count(locales, locale) > 0;
}

bool ClassicGameConfig::IsSubmitAnswersEveryRoundEnabled() const {
  return HasLocale(SubmitAnswersEveryRoundEnabledLocales, VXLanguageHelper::GetCurrentLocale());
}

bool ClassicGameConfig::IsRerollCategoriesEnabled() const {
  // A locale that is only in the reroll list isn't enough: it has to be in both lists.
  return IsSubmitAnswersEveryRoundEnabled() &&
         HasLocale(RerollCateoriesEnabledLocales, VXLanguageHelper::GetCurrentLocale()) &&
         !platform::ScreenReader::Get().IsActive();
}

}  // namespace vexmo::duel
