/*
 * Picks a configuration's message by index from the first entry whose locale equals the current
 * one; a missing list is logged, a missing locale just gives none.
 */
#include "services/spare/TranslationConfig.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "services/language/VXLanguageHelper.h"

namespace vexmo::services {

std::optional<std::string> TranslationConfig::GetMessage(int index) const {
  if (!localeData) {
    Log::Error("Message translations are null");
    return std::nullopt;
  }
  const auto texts = std::ranges::find(*localeData, VXLanguageHelper::GetCurrentLocale(), &LocaleData::Locale);
  if (texts == localeData->end()) return std::nullopt;
  return texts->Messages.at(index);
}

}  // namespace vexmo::services
