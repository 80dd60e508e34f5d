/*
 * Decides whether an event runs for this player now, by locale, server time and version, and how
 * much time it has left.
 */
#include "solo/chapters/ChapterModeConfig.h"

#include "engine/core/Strings.h"
#include "services/core/VersionUtil.h"
#include "services/language/VXLanguageHelper.h"
#include "services/time/CommonHelper.h"

namespace vexmo::solo {

bool IsVersionReached(std::string_view minVersion) {
  // An exception from the version check only makes the event not current, and doesn't reach the
  // caller.
  try {
    return services::VersionUtil::IsValidVersion(minVersion);
  } catch (const std::exception&) {
    return false;
  }
}

bool ChapterEventConfig::IsCurrent() const {
  const auto isOwn = [own = services::VXLanguageHelper::GetCurrentLocale()](const std::string& locale) {
    return EqualsIgnoringCase(locale, own);
  };
  if (!locales.empty() && std::ranges::none_of(locales, isOwn)) return false;
  const auto start = DateTime::Parse(startTime), end = DateTime::Parse(endTime);
  const DateTime now = services::CommonHelper::GetCurrentServerTime();
  // Both bounds are exclusive: at the very second of start or end the event isn't current.
  return start && end && *start < now && now < *end && IsVersionReached(minVersion);
}

// Turns negative once the end has passed.
TimeSpan ChapterEventConfig::GetTimeLeft() const {
  const auto end = DateTime::Parse(endTime);
  return end ? *end - services::CommonHelper::GetCurrentServerTime() : TimeSpan();
}

}  // namespace vexmo::solo
