/*
 * Keeps the energy bar and the shop button up to date after a level, and decides whether a restart
 * may go ahead.
 */
#include "solo/blaster/popups/PuzzleResultPopup.h"

#include "solo/blaster/BlasterModeService.h"
#include "solo/blaster/BlockPuzzleBridge.h"
#include "solo/blaster/popups/LifeShopPopup.h"
#include "solo/blaster/scene/LevelManager.h"

namespace vexmo::solo {

void PuzzleResultPopup::Awake() {
  PuzzlePopup::Awake();
  _restartButton->OnClick.Add({this, &PuzzleResultPopup::Restart});
  _shopButton->OnClick.Add({this, &PuzzleResultPopup::OpenShop});
}

void PuzzleResultPopup::Update() {
  auto& service = BlasterModeService::Instance();
  if (service.Config()) _energyBar->UpdateEnergy(service.GetCurrentFreeRetries(), service.Config()->freeTriesCap);
  _shopButton->Object().SetActive(LifeShopPopup::HasOffer());
}

void PuzzleResultPopup::OpenShop() {
  // Asked again at the tap, as a life may have come back since the last update.
  if (LifeShopPopup::HasOffer()) LevelManager::Instance()->Open<LifeShopPopup>(*_shop);
}

void PuzzleResultPopup::Restart() {
  auto& service = BlasterModeService::Instance();
  // Tested before the lives, so that a player with none left goes to the map and not to the energy
  // popup.
  if (service.IsOpenEventOver()) return Leave();  // no refill is sold for an event that is over
  // This popup stays open, so Restart can be tapped again after a refill.
  if (service.GetCurrentFreeRetries() < 1) return BlockPuzzleBridge::ShowEnergyPopup({});
  Hide({LevelManager::Instance(), &LevelManager::RestartLevel});
}

const Register<PuzzleResultPopup> registered;

}  // namespace vexmo::solo
