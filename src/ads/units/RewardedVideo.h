/*
 * Ties the preloaded flow to the mediation's rewarded calls. The events belong to the format and
 * not to an object, so they can be subscribed to before a unit exists.
 */
#pragma once

#include "ads/mediation/AdMediatorApi.h"
#include "ads/units/PreloadedAdUnit.h"

namespace vexmo::ads {

class RewardedVideo : public PreloadedAdUnit {
 public:
  static Event<const std::string&>& OnRewardReceivedEvent();  // with the placement
  static Event<>& OnLoadedEvent();
  static Event<>& OnDismissedEvent();  // also when it could not be shown
  static Event<>& OnClickedEvent();

  RewardedVideo() : PreloadedAdUnit("videos", "Rewarded Video Ads") {}

 private:
  bool IsAvailable() const override { return AdMediatorApi::IsRewardedAdAvailable(); }
  void Request() override { AdMediatorApi::LoadRewarded(); }
  // TryShow has set _placement just before this.
  void Show() override { AdMediatorApi::ShowRewardedVideo(_placement, false); }
  void Attach() override;
  void ClearEvents() override;
};

}  // namespace vexmo::ads
