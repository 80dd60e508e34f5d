#pragma once

#include "backend/VantorMethods.h"
#include "connector/records/CustomEvents.h"

namespace vexmo::backend {

// Tells the server what happens in the game, many events at a time. None is lost: those that aren't sent yet lie in the
// hub's store. A session lasts as long as the player has the game before him.
class EventMethods : public VantorMethods {
 public:
  static std::string GetBatchedEventsListKey() { return "batched_events_list"; }
  static constexpr std::string_view SessionKey = "sessionId", MessageKey = "messageUUID";

  // Throws std::invalid_argument when the variables hold one of those two keys; answers them with the two added.
  connector::TrackVars LogCustomEvent(std::string eventName, connector::TrackVars variables);
  // One touch of a screen, sent at once.
  void LogEvent(int eventId, const std::string& screen, const std::string& element, const std::string& value);
  const std::string& SessionId() const { return _sessionId; }

  void Init(const VantorMethodsParams& params) override;
  void Start() override { TrackSession(true); }
  void OnApplicationFocus(bool hasFocus) override;
  void OnApplicationQuit() override { OnApplicationFocus(false); }

  static constexpr auto Fields() {
    return FieldTable(
        Field("batchEventSendIntervalSeconds", &EventMethods::_batchEventSendIntervalSeconds),
        Field("batchEventFilePersistIntervalSeconds", &EventMethods::_batchEventFilePersistIntervalSeconds));
  }

 private:
  using Batch = std::shared_ptr<std::vector<connector::BatchedEventData>>;

  void TrackSession(bool hasFocus);
  Batch PendingEvents() const;
  void Keep(const Batch& batch, bool memoryOnly) const;

  int _batchEventSendIntervalSeconds = 30;
  int _batchEventFilePersistIntervalSeconds = 15;
  int64_t _lastBatchedSendSeconds = 0;
  int64_t _lastBatchedPersistSeconds = 0;
  std::string _sessionId;
  bool _isInSession = false;
};

}  // namespace vexmo::backend
