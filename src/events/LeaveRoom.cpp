#include "account/state/PersistedState.h"
#include "backend/HubModules.h"
#include "events/model/EventBackend.h"
#include "multiplayer/game/Messages.h"
#include "party/model/PartyEventBackend.h"
#include "services/bus/Broadcaster.h"
#include "tracking/CrashReportModule.h"

namespace vexmo::events {

namespace {

struct LeaveRoomConfig {
  static constexpr std::string_view Key = "LeaveRoomConfig";

  bool Enabled = false;

  static constexpr auto Fields() { return FieldTable(Field("Enabled", &LeaveRoomConfig::Enabled)); }
};

// A room whose reward is claimed would only weigh on every refresh.
class LeaveRoom : public Component {
 public:
  void Start() override {
    services::Broadcaster::Subscribe<multiplayer::RefreshRoomsCompleted>().Do({this, &LeaveRoom::OnRefresh});
  }

 protected:
  virtual void RoomsReceived() = 0;

 private:
  void OnRefresh(const multiplayer::RefreshRoomsCompleted&) {
    try {
      auto* common = backend::FindModule<backend::CommonMethods>();
      if (!common || !multiplayer::MultiplayerMethods::Instance()) return;
      if (common->SettingsData().HasProperties() &&
          !backend::ClientProperty<LeaveRoomConfig>(LeaveRoomConfig::Key).Enabled)
        return;
      RoomsReceived();
    } catch (const std::exception& error) {
      tracking::CrashReportModule::LogException(error);
    }
  }
};

class LeaveRoomEvents : public LeaveRoom {
  void RoomsReceived() override {
    for (const auto& room : EventBackend().GetConnectedRooms())
      if (const auto player = room->GetLocalPlayer(); player && player->State.Claimed) room->Leave();
  }
};

class LeaveRoomArena : public LeaveRoom {
 public:
  static constexpr auto Fields() { return FieldTable(Field("userState", &LeaveRoomArena::_userState)); }

 private:
  void RoomsReceived() override {
    for (const auto& room : party::PartyEventBackend().GetConnectedRooms())
      if (_userState->PartyRoomsClaimed().HasClaimed(room->GetRoomId())) room->Leave();
  }

  Ref<account::VexmoPersistedUserState> _userState;
};

const RegisterComponent<LeaveRoomEvents> leaveRoomEvents("LeaveRoomEvents");
const RegisterComponent<LeaveRoomArena> leaveRoomArena("LeaveRoomArena");

}  // namespace

}  // namespace vexmo::events
