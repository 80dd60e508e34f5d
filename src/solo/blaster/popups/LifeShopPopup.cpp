/*
 * Sells the missing lives, or gives one for a video. Awake fixes the price for the lives counted
 * at that moment, and the offer lapses when that count has risen. Both ways to get lives end in
 * AddLives, which also hides the popup.
 */
#include "solo/blaster/popups/LifeShopPopup.h"

#include "solo/blaster/BlasterModeService.h"
#include "solo/blaster/BlockPuzzleBridge.h"

namespace vexmo::solo {

bool LifeShopPopup::HasOffer() {
  auto& service = BlasterModeService::Instance();
  return !service.IsOpenEventOver() && service.GetCurrentFreeRetries() < service.Config()->freeTriesCap;
}

void LifeShopPopup::Awake() {
  PuzzlePopup::Awake();
  auto& service = BlasterModeService::Instance();
  const int cap = service.Config()->freeTriesCap;
  const int lives = service.GetCurrentFreeRetries();
  // Multiplied before it is divided: a full price of 100 with 3 of 5 lives costs 100 * 2 / 5 = 40.
  // The share alone, in whole numbers, would be 0 as long as one life is left.
  const int cost = service.Config()->RefillEnergyCost * (cap - lives) / cap;
  _energyBar->UpdateEnergy(lives, cap);
  _amount->Content = fmt::format(R"(+{} <sprite="energy-sprite" index=0>)", cap - lives);
  _price->Content = std::to_string(cost);
  // Opened at 3 lives, the offer stands at 3 or fewer and lapses at 4. The delivery counts the
  // missing lives again instead of trusting the number shown.
  const economy::Offer refill{
      .Reason = "BlasterRefillLife",
      .Price = cost,
      .Deliver = {this, [this, &service, cap] { AddLives(cap - service.GetCurrentFreeRetries()); }},
      .IsStillOffered = [&service, lives] { return HasOffer() && service.GetCurrentFreeRetries() <= lives; },
      .OnChanged = {this, [this] { Hide(); }}};  // some have come back, or the event is over
  _buyButton->OnClick.Add({this, [refill] { BlockPuzzleBridge::PurchaseByGlints(refill); }});
  _videoButton->OnClick.Add({this, [this, refill] {
                               // ShowRewardedVideo is given no offer, so the check is made here,
                               // before the video starts.
                               if (!refill.IsStillOffered()) return refill.OnChanged();
                               BlockPuzzleBridge::ShowRewardedVideo(VideoPlacement, {this, [this] { AddLives(1); }});
                             }});
}

void LifeShopPopup::Update() {
  _videoButton->Object().SetActive(BlockPuzzleBridge::IsRewardedVideoReady(VideoPlacement));
}

void LifeShopPopup::AddLives(int lives) {
  BlasterModeService::Instance().FreeTriesController().Add(lives);  // beyond the cap if one came back during the video
  Hide();
}

const Register<LifeShopPopup> registered;

}  // namespace vexmo::solo
