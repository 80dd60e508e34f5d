/*
 * Sells rerolls for a list of prices and gives one for a video, then tells the owner through
 * onReroll. UpdateButtons keeps _next at the terms of the coming paid reroll, and a tap hands
 * these to Buy. A paid reroll raises the count and so moves to the next price; a video only sets
 * its flag.
 */
#include "solo/widgets/RerollButtons.h"

#include "engine/motion/Tween.h"
#include "solo/Lists.h"
#include "solo/widgets/Purchases.h"
#include "tracking/typed/TrackingApiHelper.h"

namespace vexmo::solo {

void RerollButtons::Awake() {
  // Added once, since it reads _next at the tap and so finds the current price.
  _rerollButton->OnClick.Add({this, [this] { economy::Buy(_next); }});
}

void RerollButtons::Init(RerollOffer offer) {
  _offer = std::move(offer);
  _rerollCount = 0;
  _videoButton->Init(_offer.placement, {this, &RerollButtons::OnVideoWatched}, _offer.canBuy);
  UpdateButtons();
}

int RerollButtons::GetIncreasingRerollPrice() const {
  // The count of paid rerolls is the index: with prices 10 and 20, one reroll behind gives index
  // 1, so 20.
  return _offer.prices.empty() ? 0 : AtOrLast(_offer.prices, _rerollCount);
}

void RerollButtons::UpdateButtons() {
  _next = {.Reason = _offer.reason,
           .Price = GetIncreasingRerollPrice(),
           .Deliver = {this, &RerollButtons::Reroll},
           .IsStillOffered = _offer.canBuy};
  _videoButton->SetOffered(!_hasUsedVideoReroll);
  _rerollButton->Object().SetActive(!_offer.prices.empty());
  _priceText->Content = std::to_string(_next.Price);
}

void RerollButtons::Reroll() {
  // Kept for onReroll, as UpdateButtons overwrites it with the next price.
  const int price = _next.Price;
  ++_rerollCount;
  UpdateButtons();
  if (_next.Price != price) _rerollButton->Object().StandAnew();
  AnimatePrice();
  _offer.onReroll(price);
}

void RerollButtons::AnimatePrice() {
  _rerollButton->SetInteractable(false);
  GameObject& price = _priceText->Object();
  constexpr double grows = 0.7, rests = 2;  // as long as Buy takes nobody's tap for the new price
  // The three parts add up to rests: with priceLeaves 0.3, 0.3 + 0.7 + 1 = 2 seconds. Above 1.3
  // the wait would be negative.
  Tween::InOrder({Tween::Scale(price, 0, _offer.priceLeaves).Ease(Ease::OutBack),
                  Tween::Scale(price, 1, grows).Ease(Ease::OutBack), Tween::Wait(rests - _offer.priceLeaves - grows)})
      .OnComplete({this, [this] { _rerollButton->SetInteractable(true); }});
}

void RerollButtons::OnVideoWatched() {
  // Set before UpdateButtons, which withdraws the video by this flag.
  _hasUsedVideoReroll = true;
  UpdateButtons();
  TrackUnpaidUse(tracking::TrackingApiHelper::RvReroll, _offer.reason);
  _offer.onReroll(0);
}

const Register<RerollButtons> registered;

}  // namespace vexmo::solo
