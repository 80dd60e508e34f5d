#pragma once

#include "backend/VantorMethods.h"
#include "party/model/PartyHomeViewModel.h"

namespace vexmo::backend {
struct HappeningData;
}
namespace vexmo::connector {
struct Settings;
}
namespace vexmo::multiplayer {
struct RefreshRoomsCompleted;
}

namespace vexmo::party {

struct PartyCompletedRoundData;

// Keeps the list of parties: the server's happenings, each with its template and the player's room.
class VexmoPartyMethods : public backend::VantorMethods {
 public:
  static VexmoPartyMethods& Instance();

  const std::shared_ptr<PartyHomeViewModel>& GetEvents() const { return _events; }  // none before the first build
  static std::optional<PartyEventTemplates> GetPartyTemplate(std::string_view key);
  static bool IsSpecialCategory(std::string_view key);

  // The round that is being played. Should it end early, by a closed game or a link, what was scored by then is booked.
  void KeepRound(const PartyCompletedRoundData& round);
  void BookRound();

  void Init(const backend::VantorMethodsParams& params) override;
  void OnLogin(const backend::LoginResult&) override;
  void OnLogout(bool clearPersistence) override;

 private:
  using Rooms = std::vector<std::shared_ptr<PartyModeRoom>>;

  void OnSettings(const connector::Settings&);
  void OnHappenings(const std::vector<backend::HappeningData>& happenings);
  void OnRoomsReceived(const multiplayer::RefreshRoomsCompleted&);
  void GotData(bool force);
  void CreateEventAndAddToList(const PartyConfigSpecific& happening, const Rooms& rooms, PartyEvents& list) const;

  std::optional<std::vector<PartyConfigSpecific>> _configs;
  bool _hasRooms = false;
  std::shared_ptr<PartyHomeViewModel> _events;
  ArenaConfigCommon _partyConfig;
  std::shared_ptr<PartyStorage> _storage;
  double _lastRefresh = 0;
  DelayedCall _heldBack;  // the next build, when the last one is too fresh
};

}  // namespace vexmo::party
