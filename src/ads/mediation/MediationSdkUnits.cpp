/*
 * Ties the network's callbacks for three ad formats to the units that other code listens to. Each
 * unit's constructor opens an SdkSubscription, whose callbacks log first and then run the unit's
 * handler, which raises the unit's own events. The interstitial and rewarded units load at once,
 * and again after a failed display or, with AutoLoad, after the ad is hidden; the banner waits for
 * Load. Only the interstitial repeats a failed load, through a timer. Revenue goes from the
 * subscription to attribution without passing through the unit.
 */
#include "ads/mediation/MediationSdkUnits.h"

#include "platform/Attribution.h"
#include "services/core/CoreLogger.h"

namespace vexmo::ads {

using platform::AdCallbacks;
using platform::AdError;
using platform::AdFormat;
using platform::AdInfo;
using platform::AdNetwork;

namespace {
constexpr std::string_view LogTag = "Ads", LogPrefix = "[MediationSdkAdMediator] ";

void LogFailure(std::string_view title, const AdError& error) {
  LogMediation(fmt::format("{}:\nCode={}\nMessage={}\nInfo={}", title, error.code, error.message, error.detail));
}

// The amount is passed on as it came, with "USD" fixed beside it; nothing is converted here.
void PassAdRevenueDataToAttribution(const AdInfo& info) {
  platform::Attribution::Get().TrackAdRevenue(
      {"mediation_sdk", info.revenue, "USD", info.network, info.unitId, info.placement});
}
}  // namespace

void LogMediation(std::string_view message) { services::CoreLogger::Log(std::string(LogPrefix) += message, LogTag); }

SdkSubscription::SdkSubscription(AdFormat format, std::string name)
    : _callbacks(AdNetwork::Get().CallbacksOf(format)), _name(std::move(name)) {}

// The log line is put together once, at subscribing, and kept in the callback: "Interstitial" and
// "Loaded" give OnInterstitialLoadedEvent.
void SdkSubscription::On(Heard callback, std::string_view name, Action<const AdInfo&> handler) {
  (_callbacks.*callback).Add({this, [line = fmt::format("On{}{}Event", _name, name), handler](const AdInfo& info) {
                                LogMediation(line);
                                handler(info);
                              }});
}

void SdkSubscription::OnLoadFailed(Action<> handler) {
  _callbacks.LoadFailed.Add({this, [this, handler](const AdError& error) {
                               LogFailure("On" + _name + "LoadFailedEvent", error);
                               handler();
                             }});
}

// The title is given whole, as its wording does not fit the pattern that On uses. It is copied
// into a string because the callback outlives the view passed in.
void SdkSubscription::OnDisplayFailed(std::string_view title, Action<const AdInfo&> handler) {
  _callbacks.DisplayFailed.Add({this, [title = std::string(title), handler](const AdError& error, const AdInfo& info) {
                                  LogFailure(title, error);
                                  handler(info);
                                }});
}

void SdkSubscription::ReportRevenue(std::string_view name) {
  On(&AdCallbacks::RevenuePaid, name, &PassAdRevenueDataToAttribution);
}

void MediationSdkInterstitialLoadRetryTimer::StartRetryTimer(Action<> callback) {
  // At most one wait is pending: a second failure replaces the first one's retry instead of adding
  // another.
  _wait.Cancel();
  // The count goes up before it is used, so the first failure waits 1 << 1 = 2 and the fifth 1 <<
  // 5 = 32. From the sixth on, min holds the shift at 6 and the wait stays at 64.
  _wait = DelayedCall::After(1 << std::min(6, ++_interstitialRetryAttempt), {this, [callback] { callback(); }});
}

void MediationSdkInterstitialLoadRetryTimer::Reset() {
  _interstitialRetryAttempt = 0;
  _wait.Cancel();
}

// The handlers below are held by the subscription or the timer, and end with the unit.
MediationSdkInterstitial::MediationSdkInterstitial(const AdMediator& mediator) : _mediator(mediator) {
  // Built in place, because its callbacks keep its address.
  SdkSubscription& sdk = _sdk.emplace(AdFormat::Interstitial, "Interstitial");
  sdk.On(&AdCallbacks::Loaded, "Loaded", [this](const AdInfo& info) {
    InvokeOnAdLoaded(info.ToString());
    // A success starts the doubling afresh, and drops a retry that would load over the ad just
    // received.
    _retryTimer.Reset();
  });
  sdk.OnLoadFailed([this] {
    InvokeOnAdLoadFailed();
    // Listeners have heard of the failure before the wait begins. The count is kept when the retry
    // runs, so a further failure waits longer.
    _retryTimer.StartRetryTimer([this] { Load(); });
  });
  sdk.On(&AdCallbacks::Displayed, "Displayed", [this](const AdInfo& info) { InvokeOnAdDisplayed(info.ToString()); });
  sdk.OnDisplayFailed("OnInterstitialAdFailedToDisplayEvent", [this](const AdInfo& info) {
    // The ad that failed to show is replaced whatever AutoLoad says, and the new load is asked for
    // before listeners hear.
    Load();
    InvokeOnAdDisplayFailed(info.ToString());
  });
  sdk.On(&AdCallbacks::Clicked, "Clicked", [this](const AdInfo& info) { InvokeOnAdClicked(info.unitId); });
  sdk.On(&AdCallbacks::Hidden, "Hidden", [this](const AdInfo&) {
    if (_mediator.AutoLoad) Load();
    InvokeOnAdHidden();
  });
  sdk.ReportRevenue("AdRevenuePaid");
  // Comes after the subscriptions, so that the answer to this first load is heard. Naming the
  // class makes plain that no override in a subclass is reached from a constructor.
  MediationSdkInterstitial::Load();
}

void MediationSdkInterstitial::Load() {
  AdNetwork::Get().Load(AdFormat::Interstitial, _mediator.MediatorSpec.InterstitialAdUnitId);
}

void MediationSdkInterstitial::Unsubscribe() {
  // The subscription goes first, so no later failure can start the timer again after it is reset.
  // Only the constructor subscribes, so the unit stays deaf from here on.
  _sdk.reset();
  _retryTimer.Reset();
}

MediationSdkRewarded::MediationSdkRewarded(const AdMediator& mediator) : _mediator(mediator) {
  SdkSubscription& sdk = _sdk.emplace(AdFormat::Rewarded, "RewardedAd");
  sdk.On(&AdCallbacks::Loaded, "Loaded", [this](const AdInfo&) {
    InvokeOnAdAvailabilityChanged(true);
    InvokeOnAdLoaded();
  });
  // A failed load is reported and not repeated. Availability was already set to false when that
  // load began.
  sdk.OnLoadFailed([this] { InvokeOnAdLoadFailed(); });
  sdk.On(&AdCallbacks::Displayed, "Displayed", [this](const AdInfo& info) { InvokeOnAdDisplayed(info.ToString()); });
  sdk.OnDisplayFailed("OnRewardedAdFailedToDisplayEvent", [this](const AdInfo&) {
    Load();
    OnAdDisplayFailed();
  });
  sdk.On(&AdCallbacks::Clicked, "Clicked", [this](const AdInfo&) { InvokeOnAdClicked(); });
  sdk.On(&AdCallbacks::Hidden, "Hidden", [this](const AdInfo&) {
    // Listeners hear that the ad is hidden before Load tells them that none is available.
    InvokeOnAdHidden();
    if (_mediator.AutoLoad) Load();
  });
  sdk.On(&AdCallbacks::RewardReceived, "ReceivedReward", [this](const AdInfo&) { InvokeOnAdReceivedReward(); });
  sdk.ReportRevenue("RevenuePaid");
  MediationSdkRewarded::Load();
}

void MediationSdkRewarded::Load() {
  // Said before the request goes out, so a true that follows belongs to the new ad. During
  // construction nobody can be listening yet.
  InvokeOnAdAvailabilityChanged(false);
  AdNetwork::Get().Load(AdFormat::Rewarded, _mediator.MediatorSpec.RewardedAdUnitId);
}

// Nothing is loaded here, unlike in the other two units: creating a banner needs a placement,
// which comes with Load.
MediationSdkBanner::MediationSdkBanner(const AdMediator& mediator) : _mediator(mediator) {
  SdkSubscription& sdk = _sdk.emplace(AdFormat::Banner, "Banner");
  sdk.On(&AdCallbacks::Loaded, "Loaded", [this](const AdInfo&) { InvokeOnAdLoaded(); });
  sdk.OnLoadFailed([this] { InvokeOnAdLoadFailed(); });
  sdk.On(&AdCallbacks::Collapsed, "Collapsed", [this](const AdInfo&) { InvokeOnAdCollapsed(); });
  sdk.On(&AdCallbacks::Expanded, "Expanded", [this](const AdInfo&) { InvokeOnAdExpanded(); });
  sdk.On(&AdCallbacks::Clicked, "Clicked", [this](const AdInfo& info) { InvokeOnAdClicked(info.unitId); });
  sdk.ReportRevenue("AdRevenuePaid");
}

void MediationSdkBanner::Load(const std::string& placement) {
  services::CoreLogger::LogWarning(std::string(LogPrefix) + "Creating the banner", LogTag);
  AdNetwork::Get().CreateBanner(_mediator.MediatorSpec.BannerAdUnitId, Colour{0, 0, 0, 1}, placement);
}

}  // namespace vexmo::ads
