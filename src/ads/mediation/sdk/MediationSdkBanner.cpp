/*
 * Carries the network's banner callbacks to the listeners and tracking of the Banner base, and
 * creates the banner on request. The constructor subscribes and nothing more, so a caller must
 * call Load with a placement before there is a banner to show.
 */
#include "ads/mediation/sdk/MediationSdkBanner.h"

#include "ads/mediation/sdk/MediationLog.h"

namespace vexmo::ads {

using platform::AdCallbacks;
using platform::AdFormat;
using platform::AdInfo;
using platform::AdNetwork;

MediationSdkBanner::MediationSdkBanner(const AdMediator& mediator) : _mediator(mediator) {
  SdkSubscription& sdk = _sdk.emplace(AdFormat::Banner, "Banner");
  sdk.On(&AdCallbacks::Loaded, "Loaded", [this](const AdInfo&) { InvokeOnAdLoaded(); });
  sdk.OnLoadFailed([this] { InvokeOnAdLoadFailed(); });
  sdk.On(&AdCallbacks::Collapsed, "Collapsed", [this](const AdInfo&) { InvokeOnAdCollapsed(); });
  sdk.On(&AdCallbacks::Expanded, "Expanded", [this](const AdInfo&) { InvokeOnAdExpanded(); });
  sdk.On(&AdCallbacks::Clicked, "Clicked", [this](const AdInfo& info) { InvokeOnAdClicked(info.unitId); });
  sdk.ReportRevenue("AdRevenuePaid");
}

// Only creates the banner; showing and hiding it are the mediator's calls, by the same unit id.
void MediationSdkBanner::Load(const std::string& placement) {
  WarnOfMediation("Creating the banner");
  AdNetwork::Get().CreateBanner(_mediator.MediatorSpec.BannerAdUnitId, Colour{0, 0, 0, 1}, placement);
}

}  // namespace vexmo::ads
