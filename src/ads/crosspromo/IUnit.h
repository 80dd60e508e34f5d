#pragma once

#include "ads/crosspromo/CampaignData.h"
#include "ads/crosspromo/CrossPromoResult.h"
#include "engine/canvas/Image.h"
#include "engine/core/Promise.h"

namespace vexmo::ads {

// A way to put a promotion on the screen. It resolves the promise with the player's answer.
class IUnit : public Component {
 public:
  virtual void SetupForShowing(const Promise<CrossPromoResult>& result, const AssetData& asset,
                               const std::string& appId, const std::string& attributionUrl) = 0;
  virtual RawImage& GetOverlayImage() const = 0;
  virtual RawImage& GetCreativeImage() const = 0;
  virtual void Dismiss() = 0;
};

}  // namespace vexmo::ads
