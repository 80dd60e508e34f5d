/*
 * Passes calls on to the one mediator of the process and turns them into nothing while there is
 * none. Init makes the mediator, but its units appear later, when the network is initialised. In
 * between, the unit getters give null and the Load calls are dropped, not queued, so loading
 * should follow OnNetworkInitialized.
 */
#include "ads/mediation/AdMediatorApi.h"

#include "ads/mediation/sdk/MediationSdkAdMediator.h"

namespace vexmo::ads {

namespace {
// The event lives beside the mediator and not in it, so listeners can subscribe before Init and
// stay subscribed when the mediator is replaced.
struct Shared {
  std::unique_ptr<AdMediator> mediator;
  Event<> networkInitialized;
};

AdMediator* Current() { return ProcessWide<Shared>().mediator.get(); }
}  // namespace

void AdMediatorApi::Init(const AdMediatorSpec& spec, VantorUserId userId, const CommonSettingsUpdated&,
                         ZephCenterTrackingConsent consent) {
  // A second Init destroys the former mediator along with its units, so pointers from the unit
  // getters must not be kept across it.
  ProcessWide<Shared>().mediator = std::make_unique<MediationSdkAdMediator>(spec, userId, consent);
}

Event<>& AdMediatorApi::OnNetworkInitialized() { return ProcessWide<Shared>().networkInitialized; }

void AdMediatorApi::Unsubscribe() {
  if (Current()) Current()->Unsubscribe();
}

// Null in two cases: no mediator yet, or a mediator whose network isn't initialised. Callers have
// to check.
Interstitial* AdMediatorApi::Interstitial() { return Current() ? Current()->Interstitial.get() : nullptr; }
Rewarded* AdMediatorApi::Rewarded() { return Current() ? Current()->Rewarded.get() : nullptr; }
Banner* AdMediatorApi::Banner() { return Current() ? Current()->Banner.get() : nullptr; }

void AdMediatorApi::LoadInterstitial() {
  if (auto* unit = Interstitial()) unit->Load();
}

void AdMediatorApi::LoadRewarded() {
  if (auto* unit = Rewarded()) unit->Load();
}

void AdMediatorApi::LoadBanner(const std::string& placement) {
  if (auto* unit = Banner()) unit->Load(placement);
}

// False without a mediator, so a caller that asks first needn't know whether Init has run.
bool AdMediatorApi::IsInterstitialAdAvailable() { return Current() && Current()->IsInterstitialAdAvailable(); }
bool AdMediatorApi::IsRewardedAdAvailable() { return Current() && Current()->IsRewardedAdAvailable(); }

void AdMediatorApi::ShowInterstitial(const std::string& placement, bool muted) {
  if (Current()) Current()->ShowInterstitial(placement, muted);
}

void AdMediatorApi::ShowRewardedVideo(const std::string& placement, bool muted) {
  if (Current()) Current()->ShowRewardedVideo(placement, muted);
}

void AdMediatorApi::ShowBanner() {
  if (Current()) Current()->ShowBanner();
}

void AdMediatorApi::HideBanner() {
  if (Current()) Current()->HideBanner();
}

void AdMediatorApi::OnPause(bool isPaused) {
  if (Current()) Current()->OnPause(isPaused);
}

}  // namespace vexmo::ads
