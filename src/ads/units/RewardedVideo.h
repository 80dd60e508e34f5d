#pragma once

#include "ads/units/IAdUnit.h"

namespace vexmo::ads {

class RewardedVideo : public IAdUnit {
 public:
  static Event<const std::string&>& OnRewardReceivedEvent();  // with the placement
  static Event<>& OnLoadedEvent();
  static Event<>& OnDismissedEvent();  // also when it could not be shown
  static Event<>& OnClickedEvent();

  RewardedVideo() : IAdUnit("videos", "Rewarded Video Ads") {}

  bool IsReady() const override;
  void Load() override;
  bool TryShow(const std::string& placement) override;

 private:
  void Attach() override;
  void ClearEvents() override;
};

}  // namespace vexmo::ads
