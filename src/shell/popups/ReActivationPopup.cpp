/*
 * Gives a gift of coins and shows them flying to a counter before the popup closes.
 * HasSeenReActivation decides whether a link may open the popup, and RecordGift, handed over with
 * the claim, sets it. A press claims the gift first and then starts the routine, which fades the
 * popup, brings in the counter, pays the item and navigates back.
 */
#include "account/LocalPlayer.h"
#include "economy/GameBalanceConfig.h"
#include "economy/flight/CurrencyAnimationTarget.h"
#include "economy/rewards/RewardPayer.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/motion/Tween.h"
#include "tracking/events/AssertedTrackingVariables.h"
#include "tracking/events/TrackingMethods.h"
#include "ui/views/UIViewController.h"

namespace vexmo::shell {

namespace {

constexpr int Coins = 150;
constexpr double StepLength = 0.4;
// Anchored heights of the counter, 300 apart; Slide moves between them and leaves x as it is.
constexpr float CounterShown = -100, CounterHidden = 200;

void RecordGift() {
  account::PrivateState().UserDataState().HasSeenReActivation = true;
  account::PrivateState().Save(true);
}

// True once the gift has been recorded, not while one is waiting.
bool HasGift() { return account::PrivateState().UserDataState().HasSeenReActivation; }

Tween Slide(GameObject& counter, float y) {
  return Tween::AnchoredPosition(counter, Vector2{counter.Transform.AnchoredPosition.x, y}, StepLength);
}

}  // namespace

// Welcomes a player back who followed a campaign's link, once, with a gift of coins.
class ReActivationPopup : public ui::UIViewController {
 public:
  bool ValidateDeepLinkParameters(const DeepLinkParameters&) const override {
    return !HasGift() && economy::GameBalanceConfig::Get().ReActivationCampaignActive;
  }
  // Recording the gift makes HasGift true, which would end the popup in the middle of its own
  // animation; _isTaken keeps it valid until the routine is through.
  bool IsStillTrue() const override { return _isTaken || !HasGift(); }

  void SetModel(const ui::ViewModelRef&) override {
    tracking::TrackingMethods::EvaluateEvent("deep_link", {tracking::AssertedTrackingVariables::GetGenericString(
                                                              "deep_link_type", "reactivation_campaign")});
    _popupGroup->Alpha = 1;
  }

  void Awake() override { _playButton->OnClick.Add({this, &ReActivationPopup::OnPlayButtonPressed}); }

  static constexpr auto Fields() {
    using R = ReActivationPopup;
    return ExtendFields<UIViewController>(Field("play", &R::_playButton), Field("group", &R::_popupGroup),
                                          Field("counter", &R::_counter));
  }

 private:
  void OnPlayButtonPressed() {
    // Cleared before anything else, so that a second press during the animation can't claim again.
    _playButton->OnClick.Clear();
    _isTaken = true;
    economy::RewardClaim gift{.Id = "reactivation",
                              .Items = {{economy::PartyRewardItemType::Coins, Coins}},
                              .Reason = "Re-Activation campaign",
                              .Record = &RecordGift};
    // Comes before the routine, so the claim doesn't depend on the animation, and before the move,
    // after which this local mustn't be read.
    economy::RewardPayer::Instance().Claim(gift, *this);
    StartRoutine(GiveCoinsAnimation(std::move(gift)));
  }

  Routine GiveCoinsAnimation(economy::RewardClaim gift) {
    // Each step waits for the one before: a fade of 0.4 and a slide of 0.4 put the payment 0.8
    // after the start.
    co_await Tween::Alpha(*_popupGroup, 0, StepLength);
    co_await Slide(_counter->Object(), CounterShown);

    const Promise<> landed;
    // Index 0 is the gift's single item. The callback resolves the promise awaited below, which
    // keeps the counter in sight until the coins have arrived.
    economy::RewardPayer::Instance().PayItem(gift, 0, _counter, {}, [landed] { landed.Resolve(); });
    co_await landed;

    co_await Slide(_counter->Object(), CounterHidden);
    _popupGroup->Object().SetActive(false);
    Navigateback();
  }

  Ref<Button> _playButton;
  Ref<CanvasGroup> _popupGroup;
  Ref<economy::CurrencyAnimationTarget> _counter;
  bool _isTaken = false;
};

const Register<ReActivationPopup> registered;

}  // namespace vexmo::shell
