#pragma once

#include "backend/happenings/HappeningsMethods.h"
#include "backend/settings/SettingsPersistedData.h"
#include "events/energy/EnergyController.h"
#include "events/model/EventData.h"

namespace vexmo::multiplayer {
struct RefreshRoomsCompleted;
}

namespace vexmo::events {

// Keeps the list of events: the server's happenings, each with the player's room. With the screen reader on at the
// login there are none.
class VexmoEventMethods : public backend::VantorMethods {
 public:
  using Rooms = std::vector<std::shared_ptr<EventRoom>>;

  static VexmoEventMethods& Instance();

  Event<> EventsUpdated;  // the list was built anew

  bool HasEvents() const { return _events.has_value(); }  // false before the first build
  EventList GetEvents() const { return _events.value_or(EventList()); }
  EventList GetEventsToShow() const;  // those that run, and those with a reward to claim
  Rooms GetRooms() const { return _rooms.value_or(Rooms()); }

  // Of the running events that the player has joined, for reading only.
  std::vector<EnergyController> GetEnergyControllersForActiveEvents() const;

  Promise<std::shared_ptr<EventRoom>> JoinEvent(const EventData& event) const;  // the caller gives it the room
  void RefreshRoom();                                                           // after a game or a claim

  void OnLogin(const backend::LoginResult&) override;
  void OnLogout(bool clearPersistence) override;

  static constexpr auto Fields() {
    return FieldTable(Field("happeningsMethods", &VexmoEventMethods::_happeningsMethods),
                      Field("settingsData", &VexmoEventMethods::_settingsData));
  }

 private:
  void StopListening();
  void OnReaderSwitched(bool isOn);
  void TryGetHappenings(const connector::Settings&);
  void ProcessHappeningsData(const std::vector<backend::HappeningData>& happenings);
  void OnRoomsReceived(const multiplayer::RefreshRoomsCompleted&);
  void TryGetRooms(bool force);
  void GotData(bool force);
  std::shared_ptr<EventData> BuildEvent(const EventConfig& config) const;
  void DescribeForCrashReport(const EventConfig& config) const;

  Ref<backend::HappeningsMethods> _happeningsMethods;
  Ref<backend::SettingsPersistedData> _settingsData;
  std::optional<std::vector<EventConfig>> _happeningConfigs;
  std::optional<Rooms> _rooms;
  std::optional<EventList> _events;
  std::optional<double> _lastRefresh;  // none: the next build isn't held back
  DelayedCall _heldBack;
};

}  // namespace vexmo::events
