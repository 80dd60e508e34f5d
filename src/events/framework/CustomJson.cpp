/*
 * Picks the configuration text that fits the player's locale, and reports texts that can't be
 * parsed.
 */
#include "events/framework/CustomJson.h"

#include "engine/core/Strings.h"
#include "services/language/VXLanguageHelper.h"
#include "tracking/CrashReportModule.h"

namespace vexmo::events {

std::string ChooseCustom(const std::optional<std::vector<LocalisedCustom>>& localised, const std::string& plain,
                         std::string_view what) {
  if (!localised || localised->empty()) return plain;
  const std::string locale = services::VXLanguageHelper::GetCurrentLocale();
  std::string fallback;
  for (const LocalisedCustom& each : *localised) {
    if (each.Locale == locale) return each.Custom;
    // The search goes on after a default, since the exact locale may still follow: with "Default"
    // before "de", a "de" player gets the second. Only the default's name is compared without
    // regard to case.
    if (LowerCase(each.Locale) == "default") fallback = each.Custom;
  }
  if (fallback.empty()) Log::Error("Couldnt find localised {} custom config and default is not defined", what);
  return fallback;
}

void ReportUnreadableCustom(const JsonError& error) {
  Log::Warning("An event component's JSON can't be read: {}", error.what());
  tracking::CrashReportModule::LogException(error);
}

}  // namespace vexmo::events
