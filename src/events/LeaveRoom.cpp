/*
 * Waits for each completed refresh of the rooms and, if the settings allow it, hands over to
 * RoomsReceived, where a derived class leaves the rooms it is done with. Start makes the
 * subscription, so a class that overrides it has to call this one.
 */
#include "events/LeaveRoom.h"

#include "backend/HubModules.h"
#include "multiplayer/client/MultiplayerMethods.h"
#include "services/bus/Broadcaster.h"
#include "tracking/CrashReportModule.h"

namespace vexmo::events {

namespace {

struct LeaveRoomConfig {
  static constexpr std::string_view Key = "LeaveRoomConfig";

  bool Enabled = false;

  static constexpr auto Fields() { return FieldTable(Field("Enabled", &LeaveRoomConfig::Enabled)); }
};

}  // namespace

void LeaveRoom::Start() {
  services::Broadcaster::Subscribe<multiplayer::RefreshRoomsCompleted>().Do({this, &LeaveRoom::OnRefresh});
}

void LeaveRoom::OnRefresh(const multiplayer::RefreshRoomsCompleted&) {
  try {
    auto* common = backend::FindModule<backend::CommonMethods>();
    if (!common || !multiplayer::MultiplayerMethods::Instance()) return;
    // The switch is asked only once the settings have properties; before that, the rooms are
    // handled without it.
    if (common->SettingsData().HasProperties() &&
        !backend::ClientProperty<LeaveRoomConfig>(LeaveRoomConfig::Key).Enabled)
      return;
    RoomsReceived();
  } catch (const std::exception& error) {
    tracking::CrashReportModule::LogException(error);
  }
}

}  // namespace vexmo::events
