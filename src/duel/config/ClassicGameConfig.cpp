#include "duel/config/ClassicGameConfig.h"

#include <algorithm>

#include "platform/ScreenReader.h"
#include "services/language/VXLanguageHelper.h"

namespace vexmo::duel {

using services::VXLanguageHelper;

bool ClassicGameConfig::HasLocale(const std::vector<std::string>& locales, std::string_view locale) {
  return std::ranges::count(locales, locale) > 0;
}

bool ClassicGameConfig::IsSubmitAnswersEveryRoundEnabled() const {
  return HasLocale(SubmitAnswersEveryRoundEnabledLocales, VXLanguageHelper::GetCurrentLocale());
}

bool ClassicGameConfig::IsRerollCategoriesEnabled() const {
  return IsSubmitAnswersEveryRoundEnabled() &&
         HasLocale(RerollCateoriesEnabledLocales, VXLanguageHelper::GetCurrentLocale()) &&
         !platform::ScreenReader::Get().IsActive();
}

int ClassicGameConfig::GetRerollCost(int paidRerolls) const {
  if (RerollCategoryCost.empty()) return 0;
  return RerollCategoryCost[std::min(size_t(paidRerolls), RerollCategoryCost.size() - 1)];
}

}  // namespace vexmo::duel
