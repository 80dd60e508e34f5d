/*
 * Reads a publication range from JSON, brings its dates to UTC and formats them for display. The
 * comparisons with the server's time rely on that conversion.
 */
#include "questions/models/QuizPublicationRange.h"

#include <fmt/format.h>

#include "engine/core/Culture.h"
#include "services/extensions/StringExtensions.h"
#include "services/time/CommonHelper.h"

namespace vexmo::questions {

namespace {

constexpr std::string_view DisplayPattern = "dd MMM yyyy";

// Only a date marked as local is converted; one of any other kind passes through unchanged.
DateTime AsUtc(DateTime date) { return date.Kind() == DateTimeKind::Local ? date.ToUtc() : date; }

}  // namespace

DateTime QuizPublicationRange::GetServerTime() { return services::CommonHelper::GetCurrentServerTime(); }

std::string QuizPublicationRange::GetFormattedLower() const { return Culture::Format(lower, DisplayPattern); }
std::string QuizPublicationRange::GetFormattedUpper() const { return Culture::Format(upper, DisplayPattern); }

std::string QuizPublicationRange::ToString() const {
  return fmt::format("lower: {} upper: {} isAvailable: {}", lower.ToString(), upper.ToString(),
                     services::TrueOrFalse(IsAvailable()));
}

void ReadJson(const Json& json, QuizPublicationRange& range) {
  // Starts from defaults, so a null document or a missing or null member leaves no value of an
  // earlier read behind.
  range = {};
  if (json.is_null()) return;
  if (!json.is_object()) fields::Refuse(json, "an object");
  ForEachField<QuizPublicationRange>([&](const auto& field) {
    if (const Json* member = FindMember(json, field.name); member && !member->is_null())
      FromJson(*member, range.*field.member);
  });
  // Has to follow the loop, which is what fills both dates.
  range.lower = AsUtc(range.lower);
  range.upper = AsUtc(range.upper);
}

}  // namespace vexmo::questions
