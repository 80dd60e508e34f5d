#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "connector/Tracks.h"
#include "engine/data/Fields.h"

namespace vexmo::connector {

using OptionalText = std::optional<std::string>;  // where none differs from empty

// How a request class travels. Each class has its own:
//   static constexpr APIAttribute Attribute{.uri = "user/login", .requiresLogin = false};
struct APIAttribute {
  std::string_view uri;  // below the API's address
  std::string_view description = {};
  bool persisted = false;  // kept on the device until it is answered
  bool requiresLogin = true;
  std::string_view queueId = "default";  // a queue has one request under way
  bool allowDuplicate = true;            // else one that equals a waiting request shares that one's answer
};

struct OnlinePresenceBucketUpdate {
  std::string nameSpace;
  int64_t referenceValue = 0;

  static constexpr auto Fields() {
    return FieldTable(Field("namespace", &OnlinePresenceBucketUpdate::nameSpace),
                      Field("referenceValue", &OnlinePresenceBucketUpdate::referenceValue));
  }
};

// What the player is doing.
struct ApplicationActivityStatus {
  int activityId = 0;
  std::optional<std::vector<OnlinePresenceBucketUpdate>> presenceBucketUpdates;

  static constexpr auto Fields() {
    return FieldTable(Field("activityId", &ApplicationActivityStatus::activityId),
                      Field("presenceBucketUpdates", &ApplicationActivityStatus::presenceBucketUpdates));
  }
};

// What every request carries. The queue fills it in: who, when and the signature at each attempt, the device's facts
// when the request is queued.
struct RequestMembers {
  int64_t userId = 0;
  int applicationId = 0;
  OptionalText applicationKey;
  OptionalText timestamp;
  OptionalText localTimestamp;
  OptionalText localTimeZone;
  OptionalText version;
  OptionalText session;
  OptionalText ticket;
  OptionalText platform;
  OptionalText locale;
  bool premium = false;
  OptionalText deviceModel;
  OptionalText osVersion;
  OptionalText advertisingId;
  OptionalText deviceId;
  OptionalText clientGeneratedId;
  OptionalText attributionProviderId;
  std::optional<ApplicationActivityStatus> applicationActivityStatus;
  std::optional<std::vector<KeyValue>> tracks;

  // A key stands once; setting it again moves it to the end.
  template <class Value>
  RequestMembers& TrackVar(std::string key, const Value& value) {
    SetTrack({std::move(key), TrackText(value)});
    return *this;
  }
  RequestMembers& TrackVars(const connector::TrackVars& variables);
  // The request's own value for the key wins.
  void AddGlobalTrackVar(const GlobalTrackVar& variable);

  static constexpr auto Fields() {
    using R = RequestMembers;
    return FieldTable(Field("userId", &R::userId), Field("applicationId", &R::applicationId),
                      Field("applicationKey", &R::applicationKey), Field("timestamp", &R::timestamp),
                      Field("localTimestamp", &R::localTimestamp), Field("localTimeZone", &R::localTimeZone),
                      Field("version", &R::version), Field("session", &R::session), Field("ticket", &R::ticket),
                      Field("platform", &R::platform), Field("locale", &R::locale), Field("premium", &R::premium),
                      Field("deviceModel", &R::deviceModel), Field("osVersion", &R::osVersion),
                      Field("advertisingId", &R::advertisingId), Field("deviceId", &R::deviceId),
                      Field("clientGeneratedId", &R::clientGeneratedId),
                      Field("attributionProviderId", &R::attributionProviderId),
                      Field("applicationActivityStatus", &R::applicationActivityStatus), Field("tracks", &R::tracks));
  }

 private:
  void SetTrack(KeyValue track);
};

// A call to the game server whose answer is an AnswerRecord. A class derived from it names its APIAttribute and adds
// its own members to the table; one of the same name takes the place of the common one.
template <class AnswerRecord>
struct Request : RequestMembers {
  using Answer = AnswerRecord;
};

template <class T>
concept IsRequest = std::is_base_of_v<RequestMembers, T> && requires {
  typename T::Answer;
  { T::Attribute } -> std::convertible_to<const APIAttribute&>;
};

// What every answer carries, and all there is of one that only says it is done.
struct Response {
  std::string status;

  static constexpr auto Fields() { return FieldTable(Field("status", &Response::status)); }
};

}  // namespace vexmo::connector
