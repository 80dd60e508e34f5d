#pragma once

#include "connector/Request.h"

namespace vexmo::connector {

struct BatchedEventData {
  std::string name;
  OptionalText value;
  int64_t clientTimestamp = 0;  // the device's own clock, in milliseconds
  std::vector<KeyValue> tracks;

  static constexpr auto Fields() {
    return FieldTable(Field("name", &BatchedEventData::name), Field("value", &BatchedEventData::value),
                      Field("clientTimestamp", &BatchedEventData::clientTimestamp),
                      Field("tracks", &BatchedEventData::tracks));
  }
};

struct RequestRegisterCustomEvent : Request<Response> {
  std::string eventName;  // its variables are the request's tracks

  static constexpr APIAttribute Attribute{
      .uri = "game/common/registerCustomEvent",
      .description = "Registers an custom event with the specified eventName, should be used with tracks.",
      .persisted = true,
      .queueId = "events"};
  static constexpr auto Fields() {
    return ExtendFields<Request>(Field("eventName", &RequestRegisterCustomEvent::eventName));
  }
};

struct RequestRegisterBatchedCustomEvent : Request<Response> {
  std::vector<BatchedEventData> batchedEvents;

  static constexpr APIAttribute Attribute{.uri = "game/common/registerCustomEventBatch",
                                          .description = "Batch send of custom events",
                                          .persisted = true,
                                          .queueId = "events"};
  static constexpr auto Fields() {
    return ExtendFields<Request>(Field("batchedEvents", &RequestRegisterBatchedCustomEvent::batchedEvents));
  }
};

struct RequestRegisterEvents : Request<Response> {
  std::string header;               // names of the columns, between commas
  std::vector<std::string> events;  // a line of such columns each

  static constexpr APIAttribute Attribute{
      .uri = "game/common/events",
      .description = "Register gui events. [GuiStartup, GuiShown, GuiInteraction, GuiLeft, GuiError]",
      .persisted = true,
      .queueId = "events"};
  static constexpr auto Fields() {
    return ExtendFields<Request>(Field("header", &RequestRegisterEvents::header),
                                 Field("events", &RequestRegisterEvents::events));
  }
};

}  // namespace vexmo::connector
