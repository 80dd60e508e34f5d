#include "solo/blaster/popups/LifeShopPopup.h"

#include "services/texts/Localisation.h"
#include "solo/blaster/BlasterModeService.h"
#include "solo/blaster/BlockPuzzleBridge.h"

namespace vexmo::solo {

const RegisterComponent<LifeShopPopup> lifeShopPopup("LifeShopPopup");

bool LifeShopPopup::HasOffer() {
  auto& service = BlasterModeService::Instance();
  return !service.IsOpenEventOver() && service.GetCurrentFreeRetries() < service.Config()->freeTriesCap;
}

void LifeShopPopup::Awake() {
  PuzzlePopup::Awake();
  auto& service = BlasterModeService::Instance();
  _cap = service.Config()->freeTriesCap;
  _cost = service.Config()->RefillEnergyCost;
  _energyBar->UpdateEnergy(service.GetCurrentFreeRetries(), _cap);
  _amount->Content = fmt::format("{} {}", _cap, services::Localisation::Text("blaster_energy_name"));
  _price->Content = std::to_string(_cost);
  _buyButton->OnClick.Add({this, &LifeShopPopup::Buy});
  _videoButton->OnClick.Add({this, [this] {
                               BlockPuzzleBridge::ShowRewardedVideo(VideoPlacement, {this, [this] { AddLives(1); }});
                             }});
}

void LifeShopPopup::Update() {
  _videoButton->Object().SetActive(BlockPuzzleBridge::IsRewardedVideoReady(VideoPlacement));
}

void LifeShopPopup::Buy() {
  if (!HasOffer()) return Hide(OnLivesAdded);  // they have come back by themselves, or the event is over
  BlockPuzzleBridge::PurchaseByGlints(_cost, "BlasterRefillLife", {this, [this] { AddLives(_cap); }});
}

void LifeShopPopup::AddLives(int lives) {
  auto& service = BlasterModeService::Instance();
  service.FreeTriesController().Add(std::clamp(_cap - service.GetCurrentFreeRetries(), 0, lives));
  Hide(OnLivesAdded);
}

}  // namespace vexmo::solo
