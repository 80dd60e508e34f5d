#pragma once

#include "events/framework/SessionResult.h"
#include "events/model/EventData.h"
#include "events/model/EventEntryPoint.h"
#include "events/model/EventPurchaseData.h"
#include "tracking/typed/GameMode.h"

namespace vexmo::events {

class AbstractGameController;
class AbstractMetaController;

// What analytics hear of a visit to an event.
class EventSessionTracking {
 public:
  static void TrackEntered(const std::shared_ptr<EventData>& event, EventEntryPoint entryPoint);
  // The context of all that follows. The meta may be none.
  static tracking::GameMode EnterGameMode(const std::shared_ptr<EventData>& event, EventEntryPoint entryPoint,
                                          AbstractMetaController* meta);
  static void TrackJoined();
  static void TrackChallengeStarted(const std::vector<std::string>& categoryIds);  // a step of the meta
  static void TrackGameStarted(const AbstractGameController& game, const EventPurchaseData& purchase, bool canProgress);
  static void TrackGameFinished(const AbstractGameController& game, const SessionResult& result, bool canProgress);
};

}  // namespace vexmo::events
