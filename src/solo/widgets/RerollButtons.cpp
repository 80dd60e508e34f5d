#include "solo/widgets/RerollButtons.h"

#include "ads/AdsService.h"
#include "connector/Transaction.h"
#include "engine/motion/Tween.h"
#include "solo/Lists.h"
#include "solo/widgets/Purchases.h"
#include "tracking/typed/TrackingApiHelper.h"

namespace vexmo::solo {

using ads::AdsService;

const RegisterComponent<RerollButtons> rerollButtons("RerollButtons");

void RerollButtons::Awake() {
  _rerollButton->OnClick.Add({this, &RerollButtons::OnRerollClick});
  _videoButton->OnClick.Add({this, [this] { AdsService::Instance().RewardedVideo.TryShow(_offer.placement); }});
  AdsService::Instance().RewardedVideo.OnReady.Add({this, &RerollButtons::UpdateButtons});
  AdsService::Instance().RewardedVideo.OnVideoReward.Add({this, &RerollButtons::OnVideoReward});
}

void RerollButtons::Init(RerollOffer offer) {
  _offer = std::move(offer);
  _rerollCount = 0;
  UpdateButtons();
}

int RerollButtons::GetIncreasingRerollPrice() const {
  return _offer.prices.empty() ? 0 : AtOrLast(_offer.prices, _rerollCount);
}

void RerollButtons::UpdateButtons() {
  _videoButton->Object().SetActive(!_hasUsedVideoReroll && IsVideoOffered(_offer.placement));
  _rerollButton->Object().SetActive(!_offer.prices.empty());
  _priceText->Content = std::to_string(GetIncreasingRerollPrice());
}

void RerollButtons::OnRerollClick() {
  if (_offer.canBuy && !_offer.canBuy()) return;
  const int price = GetIncreasingRerollPrice();
  const connector::Transaction together;
  if (!SpendCoinsOrOpenShop(_offer.reason, price)) return;
  ++_rerollCount;
  UpdateButtons();
  AnimatePrice();
  _offer.onReroll(price);
}

void RerollButtons::AnimatePrice() {
  _rerollButton->SetInteractable(false);
  GameObject& price = _priceText->Object();
  Tween::InOrder(
      {Tween::Scale(price, 0, _offer.priceLeaves).Ease(Ease::OutBack), Tween::Scale(price, 1, 0.7).Ease(Ease::OutBack)})
      .OnComplete({this, [this] { _rerollButton->SetInteractable(true); }});
}

void RerollButtons::OnVideoReward(const std::string& placement) {
  if (placement != _offer.placement) return;
  _hasUsedVideoReroll = true;
  UpdateButtons();
  TrackUnpaidUse(tracking::TrackingApiHelper::RvReroll, _offer.reason);
  _offer.onReroll(0);
}

}  // namespace vexmo::solo
