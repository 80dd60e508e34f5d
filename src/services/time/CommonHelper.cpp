/*
 * Derives the game's time from the server's timestamp plus the ticks counted on this side, and
 * builds expiry dates and unit words on it. The device's clock steps in where no usable server
 * time is known. The debug offsets are shared by the whole process, so a change shows from the
 * next reading on.
 */
#include "services/time/CommonHelper.h"

#include "engine/core/Clock.h"
#include "engine/core/ProcessWide.h"
#include "engine/core/TimeZone.h"
#include "services/language/VXLanguageHelper.h"
#include "services/seams/ServerSettings.h"
#include "services/texts/ScriptLocalization.h"
#include "services/time/TickUtil.h"

namespace vexmo::services {

namespace {
// Offsets add up and may be negative: 1 day and -2 hours move the time 22 hours ahead.
DateTime WithOffsets(DateTime time) {
  const auto& offsets = CommonHelper::Offsets();
  return time.AddDays(offsets.DaysOffset).AddHours(offsets.HoursOffset).AddMinutes(offsets.MinutesOffset);
}

std::string UnitText(int validity, ProductValidityUnit unit) {
  switch (unit) {
    case ProductValidityUnit::Minute:
      return Terms::GENERAL_MINUTE();
    case ProductValidityUnit::Hour:
      return Terms::GENERAL_HOUR();
    case ProductValidityUnit::Day:
      if (CommonHelper::IsRussianSpecialDayCase(validity)) return "день";
      // Anything below 2 takes the singular, 0 included.
      return validity < 2 ? Terms::GENERAL_DAY() : Terms::GENERAL_DAYS();
    case ProductValidityUnit::Month:
      return validity < 2 ? Terms::GENERAL_MONTH() : Terms::GENERAL_MONTHS();
  }
  return "";
}
}  // namespace

CommonHelper::DebugOffsets& CommonHelper::Offsets() { return ProcessWide<DebugOffsets>(); }

DateTime CommonHelper::GetCurrentServerTime() {
  const auto* settings = Seam<ServerSettings>::Get();
  if (!settings) return WithOffsets(Clock::UtcNow());
  const auto timestamp = settings->Timestamp();
  if (!timestamp) return Clock::UtcNow();
  // Both parts are in milliseconds: a timestamp of 1000 and a tick of 500 give 1500. A sum of zero
  // or less counts as no server time.
  const int64_t now = *timestamp + TickUtil::GetCurrentGlobalTick();
  return WithOffsets(now > 0 ? TimestampInMilliSeconds(now) : Clock::UtcNow());
}

DateTime CommonHelper::TimestampInMilliSeconds(int64_t timestamp) { return DateTime::FromEpochMilliseconds(timestamp); }
DateTime CommonHelper::TimestampInMilliSecondsLocalTime(int64_t timestamp) {
  return TimestampInMilliSeconds(timestamp).ToLocal();
}
DateTime CommonHelper::GetEndDateTimestamp(int64_t timestampEnd) {
  return TimestampInMilliSecondsLocalTime(timestampEnd);
}
TimeSpan CommonHelper::GetLocalOffset(DateTime date) {
  // The kind decides how the date is read: as a moment in UTC, or as the local time on the wall,
  // for which the offset has to be found from the local side.
  return date.Kind() == DateTimeKind::Utc ? TimeZone::OffsetAt(date) : TimeZone::OffsetOfLocal(date);
}

std::optional<DateTime> CommonHelper::GetExpiryDate(int validity, ProductValidityUnit validityUnit) {
  const DateTime now = GetCurrentServerTime();
  switch (validityUnit) {
    case ProductValidityUnit::Minute:
      return now.AddMinutes(validity);
    case ProductValidityUnit::Hour:
      return now.AddHours(validity);
    case ProductValidityUnit::Day:
      return now.AddDays(validity);
    case ProductValidityUnit::Month:
      return now.AddMonths(validity);
  }
  return std::nullopt;
}

std::string CommonHelper::GetUnitString(int validity, ProductValidityUnit validityUnit) {
  const std::string text = UnitText(validity, validityUnit);
  // A term without a text in either language comes back as a marked placeholder, which must not
  // end up beside a number on the screen.
  return text.find(Localisation::MissingMark) == text.npos ? text : "";
}

bool CommonHelper::IsRussianSpecialDayCase(int validity) {
  return validity > 1 && VXLanguageHelper::GetCurrentLanguage() == VXLanguageHelper::VXLanguage::Russian;
}

}  // namespace vexmo::services
