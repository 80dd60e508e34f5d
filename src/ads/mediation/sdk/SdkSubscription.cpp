/*
 * Stands between the network's callbacks for one format and a unit's handlers, and logs each
 * callback before its handler runs. Successes and revenue go through On, while the two failures
 * have their own methods, because they carry an error to log. The callbacks are added with this
 * object as owner.
 */
#include "ads/mediation/sdk/SdkSubscription.h"

#include "ads/mediation/sdk/AttributionUtils.h"
#include "ads/mediation/sdk/MediationLog.h"

namespace vexmo::ads {

using platform::AdCallbacks;
using platform::AdError;
using platform::AdFormat;
using platform::AdInfo;
using platform::AdNetwork;

namespace {
void LogFailure(std::string_view title, const AdError& error) {
  LogMediation(fmt::format("{}:\nCode={}\nMessage={}\nInfo={}", title, error.code, error.message, error.detail));
}
}  // namespace

SdkSubscription::SdkSubscription(AdFormat format, std::string name)
    : _callbacks(AdNetwork::Get().CallbacksOf(format)), _name(std::move(name)) {}

// "RewardedAd" and "Loaded" give the line OnRewardedAdLoadedEvent, made once here and not at each
// callback.
void SdkSubscription::On(Heard callback, std::string_view name, Action<const AdInfo&> handler) {
  (_callbacks.*callback).Add({this, [line = fmt::format("On{}{}Event", _name, name), handler](const AdInfo& info) {
                                LogMediation(line);
                                handler(info);
                              }});
}

void SdkSubscription::OnLoadFailed(Action<> handler) {
  _callbacks.LoadFailed.Add({this, [this, handler](const AdError& error) {
                               // The title is made at the time of failure from _name, so the
                               // callback needs this object alive and at the same address.
                               LogFailure("On" + _name + "LoadFailedEvent", error);
                               handler();
                             }});
}

void SdkSubscription::OnDisplayFailed(std::string_view title, Action<const AdInfo&> handler) {
  _callbacks.DisplayFailed.Add({this, [title = std::string(title), handler](const AdError& error, const AdInfo& info) {
                                  LogFailure(title, error);
                                  handler(info);
                                }});
}

void SdkSubscription::ReportRevenue(std::string_view name) {
  // The name completes the format's own: "RewardedAd" with "RevenuePaid" and "Banner" with
  // "AdRevenuePaid" both end in AdRevenuePaidEvent.
  On(&AdCallbacks::RevenuePaid, name, &AttributionUtils::PassAdRevenueDataToAttribution);
}

}  // namespace vexmo::ads
