#pragma once

#include "ads/handlers/AdUnitHandler.h"

namespace vexmo::ads {

class InterstitialUnitHandler : public AdUnitHandler {
 public:
  Action<> OnClosed;  // follows every TryShow that said true

  void Init(AdsService& service) override;
  bool TryShow(const std::string& placement) override;  // unless the player's limitations spare it

 private:
  bool IsConfigEnabled() const override;
  void OnInterstitialClosed() { OnClosed(); }
};

}  // namespace vexmo::ads
