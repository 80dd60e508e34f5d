#pragma once

#include "ads/handlers/AdUnitHandler.h"

namespace vexmo::ads {

class RewardedVideoUnitHandler : public AdUnitHandler {
 public:
  using RewardCallback = Action<const std::string&>;  // with the placement

  Event<const std::string&> OnVideoReward;
  Event<> OnVideoDismissed;  // follows every TryShow that said true, after the reward if there is one

  void Init(AdsService& service) override;
  void Dispose() override;

  // The callback hears of this video's reward alone.
  bool TryShowWithCallback(const std::string& placement, RewardCallback onReward);
  void ClearRewardCallback(const RewardCallback& onReward);

 private:
  bool IsConfigEnabled() const override;
  void OnVideoLoaded();
  void VideoDismissed();
  void VideoReward(const std::string& placement);
  void Detach();

  RewardCallback _onVideoReward;
};

}  // namespace vexmo::ads
