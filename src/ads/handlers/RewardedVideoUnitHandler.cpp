#include "ads/handlers/RewardedVideoUnitHandler.h"

#include "ads/AdsConfig.h"
#include "ads/units/RewardedVideo.h"

namespace vexmo::ads {

bool RewardedVideoUnitHandler::IsConfigEnabled() const { return AdsConfig::GetConfig().RewardedVideosEnabled; }

void RewardedVideoUnitHandler::Init(AdsService& service) {
  Begin(service, std::make_unique<RewardedVideo>());
  Detach();
  RewardedVideo::OnLoadedEvent().Add({this, &RewardedVideoUnitHandler::OnVideoLoaded});
  RewardedVideo::OnDismissedEvent().Add({this, &RewardedVideoUnitHandler::VideoDismissed});
  RewardedVideo::OnRewardReceivedEvent().Add({this, &RewardedVideoUnitHandler::VideoReward});
}

void RewardedVideoUnitHandler::Detach() {
  RewardedVideo::OnLoadedEvent().Remove({this, &RewardedVideoUnitHandler::OnVideoLoaded});
  RewardedVideo::OnDismissedEvent().Remove({this, &RewardedVideoUnitHandler::VideoDismissed});
  RewardedVideo::OnRewardReceivedEvent().Remove({this, &RewardedVideoUnitHandler::VideoReward});
}

void RewardedVideoUnitHandler::Dispose() {
  Detach();
  _onVideoReward = {};
  AdUnitHandler::Dispose();
}

bool RewardedVideoUnitHandler::TryShowWithCallback(const std::string& placement, RewardCallback onReward) {
  _onVideoReward = std::move(onReward);
  return TryShow(placement);
}

void RewardedVideoUnitHandler::ClearRewardCallback(const RewardCallback& onReward) {
  if (_onVideoReward == onReward) _onVideoReward = {};
}

void RewardedVideoUnitHandler::OnVideoLoaded() {
  Log::Information("[!Ads!] Rewarded video loaded");
  OnReady();
}

void RewardedVideoUnitHandler::VideoReward(const std::string& placement) {
  if (_onVideoReward) {
    Log::Information("VideoReward count = {}", _onVideoReward.IsGone() ? 0 : 1);
    _onVideoReward(placement);
  }
  OnVideoReward(placement);
}

}  // namespace vexmo::ads
