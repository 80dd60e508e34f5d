#pragma once

#include "ads/units/IAdUnit.h"

namespace vexmo::ads {

class VXInterstitial : public IAdUnit {
 public:
  static Event<>& OnClickedEvent();
  static Event<>& OnInterstitialClosed();  // also when it could not be shown

  VXInterstitial() : IAdUnit("interstitials", "Interstitial Ads") {}

  bool IsReady() const override;
  void Load() override;
  bool TryShow(const std::string& placement) override;

 private:
  void Attach() override;
  void ClearEvents() override;
};

}  // namespace vexmo::ads
