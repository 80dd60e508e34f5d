/*
 * Finds the event to start by itself for the player's locale, from a client property that is read
 * anew on each call.
 */
#include "events/framework/AutoStartSettings.h"

#include "backend/HubModules.h"
#include "engine/core/Strings.h"
#include "services/language/VXLanguageHelper.h"

namespace vexmo::events {

std::string AutoStartSettings::EventTrackingName() {
  const std::string locale = LowerCase(services::VXLanguageHelper::GetCurrentLocale());
  const auto settings = backend::ClientProperty<AutoStartSettings>("AutoStartSettings");
  // The first event that lists the locale wins, so the order in the property decides.
  for (const AutoStartEvent& event : settings.Events)
    if (std::ranges::count(event.Locales, locale) > 0) return event.EventTrackingName;
  return {};
}

}  // namespace vexmo::events
