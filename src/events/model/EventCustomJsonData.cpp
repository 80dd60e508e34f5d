/*
 * Checks an event's locale lists against the current locale, and reads app settings by key.
 */
#include "events/model/EventCustomJsonData.h"

#include "backend/HubModules.h"
#include "services/language/VXLanguageHelper.h"

namespace vexmo::events {

bool EventCustomJsonData::SupportsLocale() const {
  const std::string locale = services::VXLanguageHelper::GetCurrentLocale();
  // An empty inclusion list admits every locale, but exclusion wins for one on both.
  return (IncludedLocales.empty() || std::ranges::count(IncludedLocales, locale) > 0) &&
         std::ranges::count(ExcludedLocales, locale) == 0;
}

AppSettingsConfig AppSettingsConfig::Read(const std::string& key) {
  return backend::ClientProperty<AppSettingsConfig>(key);
}

}  // namespace vexmo::events
