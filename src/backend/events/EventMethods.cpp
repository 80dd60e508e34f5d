/*
 * Gathers custom events in one stored batch and decides, as each event arrives, whether to send
 * the batch, persist it or keep it in memory. No timer runs here, so a waiting batch moves on only
 * with the next event or when the focus is lost. Gaining and losing the focus starts and ends a
 * session, and both are logged as events of their own. LogEvent goes past the batch.
 */
#include "backend/events/EventMethods.h"

#include "engine/core/Clock.h"
#include "engine/core/Random.h"
#include "services/core/CoreLogger.h"

namespace vexmo::backend {

namespace {

int64_t Seconds() { return int64_t(Clock::SinceStart()); }
}  // namespace

void EventMethods::Init(const VantorMethodsParams& params) {
  VantorMethods::Init(params);
  // Both intervals count from here, so the first event doesn't send or persist at once.
  _lastBatchedSendSeconds = _lastBatchedPersistSeconds = Seconds();
}

// Gives an empty list instead of null, so callers can use the result unchecked.
EventMethods::Batch EventMethods::PendingEvents() const {
  const auto batch = Persistence().Get<Batch>(GetBatchedEventsListKey());
  return batch ? batch : std::make_shared<Batch::element_type>();
}

void EventMethods::Keep(const Batch& batch, bool memoryOnly) const {
  Persistence().Put(GetBatchedEventsListKey(), batch, memoryOnly);
}

connector::TrackVars EventMethods::LogCustomEvent(std::string eventName, connector::TrackVars variables) {
  variables.Add(std::string(SessionKey), _sessionId).Add(std::string(MessageKey), Random::Guid());
  const Batch batch = PendingEvents();
  batch->push_back({.name = std::move(eventName),
                    .clientTimestamp = Clock::LocalNow().EpochMilliseconds(),
                    .tracks = variables.BackingMap()});

  // Without a login the request would wait in memory alone, so the events stay here.
  const int64_t now = Seconds();
  // The comparison is strict and in whole seconds: with an interval of 30, an event 30 seconds
  // after the last send waits, and one at 31 sends the batch with itself in it. While logged out,
  // control falls to the branches below.
  if (now - _lastBatchedSendSeconds > _batchEventSendIntervalSeconds && !QueueExecutor().IsLoggedOut()) {
    connector::RequestRegisterBatchedCustomEvent request;
    request.batchedEvents = *batch;
    Send(request);
    _lastBatchedSendSeconds = now;
    // The request has its own copy by now. Were the batch left in the store, the next send would
    // carry the same events again.
    Persistence().Remove(GetBatchedEventsListKey());
  } else if (now - _lastBatchedPersistSeconds > _batchEventFilePersistIntervalSeconds) {
    _lastBatchedPersistSeconds = now;
    Keep(batch, false);
  } else {
    Keep(batch, true);
  }
  return variables;
}

void EventMethods::LogEvent(int eventId, const std::string& screen, const std::string& element,
                            const std::string& value) {
  connector::RequestRegisterEvents request;
  request.header = "ts,eventId,screen,element,value";
  // The values must stay in the order that the header names.
  request.events = {
      fmt::format("{},{},{},{},{}", Clock::UtcNow().EpochMilliseconds(), eventId, screen, element, value)};
  Send(request);
}

void EventMethods::OnApplicationFocus(bool hasFocus) {
  VantorMethods::OnApplicationFocus(hasFocus);
  // Comes before the batch is persisted below, so that the event ending the session is in it. If
  // that event has just sent the batch, nothing is left to write.
  TrackSession(hasFocus);
  if (hasFocus) return;
  if (const Batch batch = PendingEvents(); !batch->empty()) Keep(batch, false);
}

void EventMethods::TrackSession(bool hasFocus) {
  // A window gets the focus shortly after the start, and may have lost it before it is closed.
  if (std::exchange(_isInSession, hasFocus) == hasFocus) return;
  // Only a start draws a new id, so AppSessionEnd carries the id of the session that it ends.
  if (hasFocus) _sessionId = Random::Guid();
  const std::string name = hasFocus ? "AppSessionStart" : "AppSessionEnd";
  services::CoreLogger::Log(fmt::format("{} | {}", name, Clock::LocalNow().ToString()));
  LogCustomEvent(name, {});
}

const Register<EventMethods> registered;

}  // namespace vexmo::backend
