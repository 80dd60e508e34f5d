/*
 * Plugs the multiplayer module into the seams through which other modules reach it, then registers
 * the game rules.
 */
#include "multiplayer/Start.h"

#include "multiplayer/client/HubClient.h"
#include "multiplayer/client/RebasedSaves.h"
#include "multiplayer/game/RefreshService.h"
#include "multiplayer/rules/GameTypes.h"
#include "ui/seams/RoomRefresh.h"

namespace vexmo::multiplayer {

namespace {

// Passes a refresh on to the service, which is looked up at the call and so needn't exist when
// Start runs.
class PulledRefresh : public ui::RoomRefresh {
 public:
  void Refresh(bool force) override { RefreshService::Instance().Refresh(force); }
};

}  // namespace

void Start() {
  services::Seam<backend::MultiplayerClient>::Fill(std::make_unique<HubClient>());
  services::Seam<ui::RoomRefresh>::Fill(std::make_unique<PulledRefresh>());
  services::Seam<connector::Correction>::Fill(std::make_unique<RebasedSaves>());
  RegisterGameRules();
}

}  // namespace vexmo::multiplayer
