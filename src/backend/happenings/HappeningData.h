/*
 * Holds what the game knows of a happening, with the names under which its enums and fields are
 * read and written. The Enumerators tables tie each enum value to a text, and the Fields tables
 * tie members to keys. Only the start and the duration are kept; the end, the local times and the
 * status are derived from them or from the clock when asked for, so there is no second copy to
 * keep in step. ToHappeningsList builds these objects from a server answer.
 */
#pragma once

#include "connector/records/Happenings.h"
#include "engine/core/DateTime.h"

namespace vexmo::backend {

enum class HappeningBaseType { GameEvent, CrossPromotion, Offering, Message };
// The parameter has no name because only its type matters: it picks the table for this enum. The
// texts are those the server sends in baseType and can differ from the enum's own names, as
// "crossPromo" does, so renaming a value must leave its text alone.
constexpr auto Enumerators(HappeningBaseType) {
  using enum HappeningBaseType;
  return std::to_array<std::pair<std::string_view, HappeningBaseType>>(
      {{"gameEvent", GameEvent}, {"crossPromo", CrossPromotion}, {"offering", Offering}, {"message", Message}});
}

// GetStatus gives only the last three; Undefined never comes from it.
enum class HappeningStatus { Undefined, Scheduled, Running, Finished };
constexpr auto Enumerators(HappeningStatus) {
  using enum HappeningStatus;
  return std::to_array<std::pair<std::string_view, HappeningStatus>>(
      {{"Undefined", Undefined}, {"Scheduled", Scheduled}, {"Running", Running}, {"Finished", Finished}});
}

// Being a std::invalid_argument, it is also caught by handlers for std::exception. The message
// quotes the rejected text, so "quiz" gives: Unsupported happening base type 'quiz'.
struct InvalidHappeningBaseTypeException : std::invalid_argument {
  explicit InvalidHappeningBaseTypeException(const std::string& baseType)
      : std::invalid_argument("Unsupported happening base type '" + baseType + "'") {}
};

// A picture or another file that belongs to a happening.
struct HappeningAsset {
  std::string Name;
  // Empty when the server named the resource without a url.
  std::string Url;

  static constexpr auto Fields() {
    return FieldTable(Field("Name", &HappeningAsset::Name), Field("Url", &HappeningAsset::Url));
  }
};

// Something on the server's calendar: an event, a campaign, an offering or a message. How far it has come is told by
// the device's clock, each time anew.
struct HappeningData {
  bool Published = false;
  std::string Name;
  HappeningBaseType BaseType = HappeningBaseType::GameEvent;
  int Priority = 0;
  std::string Id;
  int64_t HappeningId = 0;  // of its definition, which may come up again
  int ApplicationId = 0;
  std::string Type;
  std::string RoomTemplateName;
  std::vector<HappeningAsset> Resources;
  // Empty when the server sent none, as with RoomTemplateName.
  std::string CustomJson;
  DateTime StartTimeUtc;
  DateTime CurrentServerTimeUtc;  // when the server told of it
  // This and the other Until spans are what the server reported in its answer. Nothing here counts
  // them down, so they grow stale while the object is kept.
  TimeSpan UntilAnnounce;
  TimeSpan UntilRegistrationOpen;
  TimeSpan UntilRegistrationClosed;
  // HasStarted doesn't use this; it goes by StartTimeUtc.
  TimeSpan UntilStart;
  TimeSpan DurationOfHappening;
  TimeSpan UntilRewardClaimStart;
  TimeSpan RewardClaimDuration;

  HappeningData() = default;
  // Throws an InvalidHappeningBaseTypeException.
  explicit HappeningData(const connector::ScheduledHappeningInstance& instance);

  DateTime StartTimeLocal() const { return StartTimeUtc.ToLocal(); }
  DateTime CurrentServerTimeLocal() const { return CurrentServerTimeUtc.ToLocal(); }
  // Derived at each call: a start at 10:00 with a duration of 45 minutes ends at 10:45. Changing
  // either field moves the end, and HasFinished with it.
  DateTime EndTimeUtc() const { return StartTimeUtc + DurationOfHappening; }

  bool HasStarted() const;
  bool HasFinished() const;
  // The start belongs to the running time and the end doesn't.
  bool IsRunning() const { return HasStarted() && !HasFinished(); }
  HappeningStatus GetStatus() const;
  // Null means that no resource has this name; a pointer to an empty text means that it has no
  // url.
  const std::string* TryGetResourceAssetUrl(std::string_view resourceKey) const;
  std::string ToString() const;

  static constexpr auto Fields() {
    using H = HappeningData;
    // The keys are written out, so renaming a member doesn't change them. The local times and the
    // end are listed as member functions, because no field stores them.
    return FieldTable(
        Field("_published", &H::Published), Field("_name", &H::Name), Field("_baseType", &H::BaseType),
        Field("_priority", &H::Priority), Field("_id", &H::Id), Field("_happeningId", &H::HappeningId),
        Field("_applicationId", &H::ApplicationId), Field("_type", &H::Type),
        Field("_roomTemplateName", &H::RoomTemplateName), Field("_resources", &H::Resources),
        Field("_customJson", &H::CustomJson), Field("_startTimeUtcDateTime", &H::StartTimeUtc),
        Field("_startTimeLocalDateTime", &H::StartTimeLocal),
        Field("_currentServerTimeUtcDateTime", &H::CurrentServerTimeUtc),
        Field("_currentServerTimeLocalDateTime", &H::CurrentServerTimeLocal),
        Field("_untilAnnounceTimeSpan", &H::UntilAnnounce),
        Field("_untilRegistrationOpenTimeSpan", &H::UntilRegistrationOpen),
        Field("_untilRegistrationClosedTimeSpan", &H::UntilRegistrationClosed),
        Field("_untilStartTimeSpan", &H::UntilStart), Field("_durationOfHappeningTimeSpan", &H::DurationOfHappening),
        Field("_untilRewardClaimStartTimeSpan", &H::UntilRewardClaimStart),
        Field("_rewardClaimDurationTimeSpan", &H::RewardClaimDuration), Field("_endTimeUtc", &H::EndTimeUtc));
  }
};

// One that can't be read spoils the whole answer.
std::vector<HappeningData> ToHappeningsList(const connector::HappeningsResponses& response);

}  // namespace vexmo::backend
