/*
 * Declares the banner unit, which hears the network from construction until Unsubscribe.
 */
#pragma once

#include "ads/mediation/AdMediator.h"
#include "ads/mediation/sdk/SdkSubscription.h"

namespace vexmo::ads {

class MediationSdkBanner : public Banner {
 public:
  explicit MediationSdkBanner(const AdMediator& mediator);
  void Load(const std::string& placement) override;
  void Unsubscribe() override { _sdk.reset(); }

 private:
  // Not owned, and must outlive the unit.
  const AdMediator& _mediator;
  std::optional<SdkSubscription> _sdk;
};

}  // namespace vexmo::ads
