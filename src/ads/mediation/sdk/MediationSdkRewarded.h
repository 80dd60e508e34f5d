/*
 * Declares the rewarded unit, which holds its own subscription and retry timer.
 */
#pragma once

#include "ads/mediation/AdMediator.h"
#include "ads/mediation/sdk/MediationSdkInterstitialLoadRetryTimer.h"
#include "ads/mediation/sdk/SdkSubscription.h"

namespace vexmo::ads {

class MediationSdkRewarded : public Rewarded {
 public:
  explicit MediationSdkRewarded(const AdMediator& mediator);
  void Load() override;
  void Unsubscribe() override;

 private:
  const AdMediator& _mediator;
  std::optional<SdkSubscription> _sdk;
  // The same timer type as the interstitial's, but with a count of its own, so one format's
  // failures do not slow the other.
  MediationSdkInterstitialLoadRetryTimer _retryTimer;
};

}  // namespace vexmo::ads
