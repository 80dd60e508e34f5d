#pragma once

#include "connector/Request.h"

namespace vexmo::connector {

// An event on the calendar: a party, an offer, a message. Each phase starts so many milliseconds after the instance.
struct ScheduledHappeningInstance {
  int applicationId = 0;
  int priority = 0;
  std::string id;
  int64_t happeningId = 0;
  std::string name;
  std::string baseType;
  std::string type;
  bool published = false;
  int64_t startTimeUtcEpochMs = 0;
  int64_t currentTimeUtcEpochMs = 0;
  int64_t msUntilAnnounce = 0;
  int64_t msUntilRegistrationOpen = 0;
  int64_t msUntilRegistrationClosed = 0;
  int64_t msUntilStart = 0;
  int64_t msDuration = 0;
  int64_t msUntilRewardClaimStart = 0;
  int64_t msRewardClaimDuration = 0;
  OptionalText roomTemplateName;
  SingleOrArray<KeyValue> resources;  // addresses by name
  OptionalText customJson;

  static constexpr auto Fields() {
    using R = ScheduledHappeningInstance;
    return FieldTable(
        Field("applicationId", &R::applicationId), Field("priority", &R::priority), Field("id", &R::id),
        Field("happeningId", &R::happeningId), Field("name", &R::name), Field("baseType", &R::baseType),
        Field("type", &R::type), Field("published", &R::published),
        Field("startTimeUtcEpochMs", &R::startTimeUtcEpochMs),
        Field("currentTimeUtcEpochMs", &R::currentTimeUtcEpochMs), Field("msUntilAnnounce", &R::msUntilAnnounce),
        Field("msUntilRegistrationOpen", &R::msUntilRegistrationOpen),
        Field("msUntilRegistrationClosed", &R::msUntilRegistrationClosed), Field("msUntilStart", &R::msUntilStart),
        Field("msDuration", &R::msDuration), Field("msUntilRewardClaimStart", &R::msUntilRewardClaimStart),
        Field("msRewardClaimDuration", &R::msRewardClaimDuration), Field("roomTemplateName", &R::roomTemplateName),
        Field("resources", &R::resources), Field("customJson", &R::customJson));
  }
};

struct HappeningsResponses : Response {
  SingleOrArray<ScheduledHappeningInstance> instances;

  static constexpr auto Fields() { return ExtendFields<Response>(Field("instances", &HappeningsResponses::instances)); }
};

struct ListHappeningsRequest : Request<HappeningsResponses> {
  int64_t searchStartEpochSecondsClientTimeZone = 0;  // the player's calendar, counted as if it were UTC
  std::string clientTimeZoneId;
  int64_t searchDurationSeconds = 0;

  static constexpr APIAttribute Attribute{.uri = "happenings/list"};
  static constexpr auto Fields() {
    using R = ListHappeningsRequest;
    return ExtendFields<Request>(
        Field("searchStartEpochSecondsClientTimeZone", &R::searchStartEpochSecondsClientTimeZone),
        Field("clientTimeZoneId", &R::clientTimeZoneId), Field("searchDurationSeconds", &R::searchDurationSeconds));
  }
};

}  // namespace vexmo::connector
