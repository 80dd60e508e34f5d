#include "shell/popups/ReActivationPopup.h"

#include "account/LocalPlayer.h"
#include "engine/motion/Tween.h"
#include "shell/GameBalanceConfig.h"
#include "tracking/events/AssertedTrackingVariables.h"
#include "tracking/events/TrackingMethods.h"

namespace vexmo::shell {

namespace {

const RegisterComponent<ReActivationPopup> reActivationPopup("ReActivationPopup");

constexpr int Coins = 150;
constexpr double StepLength = 0.4;
constexpr float CounterShown = -100, CounterHidden = 200;

void RecordGift() {
  account::PrivateState().UserDataState().HasSeenReActivation = true;
  account::PrivateState().Save(true);
}

Tween Slide(GameObject& counter, float y) {
  return Tween::AnchoredPosition(counter, Vector2{counter.Transform.AnchoredPosition.x, y}, StepLength);
}

}  // namespace

bool ReActivationPopup::ValidateDeepLinkParameters(const DeepLinkParameters&) const {
  return !account::PrivateState().UserDataState().HasSeenReActivation &&
         GameBalanceConfig::Get().ReActivationCampaignActive;
}

void ReActivationPopup::Awake() { _playButton->OnClick.Add({this, &ReActivationPopup::OnPlayButtonPressed}); }

void ReActivationPopup::SetModel(const ui::ViewModelRef&) {
  tracking::TrackingMethods::EvaluateEvent(
      "deep_link", {tracking::AssertedTrackingVariables::GetGenericString("deep_link_type", "reactivation_campaign")});
  _popupGroup->Alpha = 1;
}

void ReActivationPopup::OnPlayButtonPressed() {
  _playButton->OnClick.Clear();
  economy::RewardClaim gift{.Id = "reactivation",
                            .Items = {{economy::PartyRewardItemType::Coins, Coins}},
                            .Reason = "Re-Activation campaign",
                            .Record = &RecordGift};
  economy::RewardPayer::Instance().Claim(gift, *this);
  StartRoutine(GiveCoinsAnimation(std::move(gift)));
}

Routine ReActivationPopup::GiveCoinsAnimation(economy::RewardClaim gift) {
  co_await Tween::Alpha(*_popupGroup, 0, StepLength);
  co_await Slide(_counter->Object(), CounterShown);

  const Promise<> landed;
  economy::RewardPayer::Instance().PayItem(gift, 0, _counter, {}, [landed] { landed.Resolve(); });
  co_await landed;

  co_await Slide(_counter->Object(), CounterHidden);
  _popupGroup->Object().SetActive(false);
  Navigateback();
}

}  // namespace vexmo::shell
