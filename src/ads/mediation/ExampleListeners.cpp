/*
 * Logs what happens to interstitial and rewarded ads, as a pattern for listening to the mediator.
 * Init subscribes to the network's initialisation, and the handler for that subscribes to the
 * unit's events. The two steps are needed because the units don't exist earlier, so Init should
 * run before the network is initialised.
 */
#include "ads/mediation/ExampleListeners.h"

#include "ads/mediation/AdMediatorApi.h"

namespace vexmo::ads {

namespace {
const RegisterComponent<InterstitialListeners> interstitialListeners("InterstitialListeners");
const RegisterComponent<RewardedListeners> rewardedListeners("RewardedListeners");

// Takes pairs of a name and an event without arguments, and adds a logging handler to each. The
// format parameter is the label at the start of the line: "Rewarded" with "OnAdLoaded" logs
// "Rewarded Example: OnAdLoaded". The handlers keep both as bare pointers, so pass string
// literals, which live as long as the program.
void LogEach(Component* owner, const char* format, std::initializer_list<std::pair<const char*, Event<>*>> events) {
  for (const auto& named : events)
    named.second->Add({owner, [format, name = named.first] { Log::Information("{} Example: {}", format, name); }});
}
}  // namespace

void InterstitialListeners::Init() {
  AdMediatorApi::OnNetworkInitialized().Add({this, [this] {
                                               // Dereferenced without a check, which relies on the
                                               // units being in place when this event fires.
                                               // Calling it straight from Init could meet a null.
                                               Interstitial& unit = *AdMediatorApi::Interstitial();
                                               LogEach(this, "Interstitial",
                                                       {{"OnAdLoaded", &unit.OnAdLoaded},
                                                        {"OnAdLoadFailed", &unit.OnAdLoadFailed},
                                                        {"OnAdDisplayed", &unit.OnAdDisplayed},
                                                        {"OnAdDisplayFailed", &unit.OnAdDisplayFailed},
                                                        {"OnAdClicked", &unit.OnAdClicked},
                                                        {"OnAdHidden", &unit.OnAdHidden}});
                                             }});
}

void RewardedListeners::Init() {
  AdMediatorApi::OnNetworkInitialized().Add({this, [this] {
                                               Rewarded& unit = *AdMediatorApi::Rewarded();
                                               // The list is close to the interstitial's, with the
                                               // received reward added and without a failed
                                               // display.
                                               LogEach(this, "Rewarded",
                                                       {{"OnAdLoaded", &unit.OnAdLoaded},
                                                        {"OnAdLoadFailed", &unit.OnAdLoadFailed},
                                                        {"OnAdDisplayed", &unit.OnAdDisplayed},
                                                        {"OnAdClicked", &unit.OnAdClicked},
                                                        {"OnAdHidden", &unit.OnAdHidden},
                                                        {"OnAdReceivedReward", &unit.OnAdReceivedReward}});
                                               // Subscribed by hand because this event carries a
                                               // bool, while LogEach accepts events without
                                               // arguments.
                                               unit.OnAdAvailabilityChanged.Add(
                                                   {this, [](bool isAvailable) {
                                                      Log::Information("Rewarded Example: OnAdAvailabilityChanged: {}",
                                                                       isAvailable);
                                                    }});
                                             }});
}

}  // namespace vexmo::ads
