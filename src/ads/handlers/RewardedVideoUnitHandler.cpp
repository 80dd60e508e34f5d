/*
 * Connects the static events of RewardedVideo to this handler's own events and to one pending
 * reward callback. TryShowWithCallback stores the callback, a reward uses it up, and a dismissal
 * drops it if no reward came. Loading and dismissal also raise the StateVersion before listeners
 * hear of them.
 */
#include "ads/handlers/RewardedVideoUnitHandler.h"

#include "ads/AdsConfig.h"
#include "ads/units/RewardedVideo.h"
#include "services/caching/StateVersion.h"

namespace vexmo::ads {

bool RewardedVideoUnitHandler::IsConfigEnabled() const { return AdsConfig::GetConfig().RewardedVideosEnabled; }

void RewardedVideoUnitHandler::Init(AdsService& service) {
  Begin(service, std::make_unique<RewardedVideo>());
  // Clears subscriptions from an earlier Init, so that a repeated one doesn't report a reward
  // twice.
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
  // A video still on the screen can no longer pay its callback after this.
  _onVideoReward = {};
  AdUnitHandler::Dispose();
}

bool RewardedVideoUnitHandler::TryShowWithCallback(const std::string& placement, RewardCallback onReward) {
  // The new callback is in place before the show starts, so a reward that comes during TryShow
  // would find it. The former one is kept in case the show is refused.
  const RewardCallback running = std::exchange(_onVideoReward, std::move(onReward));
  const bool isShown = TryShow(placement);
  if (!isShown) _onVideoReward = running;  // a second tap must not cost the first one its reward
  return isShown;
}

void RewardedVideoUnitHandler::ClearRewardCallback(const RewardCallback& onReward) {
  // Compares first, so a caller withdraws its own callback and not one that has replaced it since.
  if (_onVideoReward == onReward) _onVideoReward = {};
}

void RewardedVideoUnitHandler::OnVideoLoaded() {
  Log::Information("[!Ads!] Rewarded video loaded");
  services::StateVersion::Raise();
  OnReady();
}

void RewardedVideoUnitHandler::VideoDismissed() {
  _onVideoReward = {};
  services::StateVersion::Raise();  // it may have been the last one today
  OnVideoDismissed();
}

void RewardedVideoUnitHandler::VideoReward(const std::string& placement) {
  // Emptied before the call, so a second reward can't run the same callback again, and the
  // callback can itself start another show without its new callback being wiped.
  if (const RewardCallback onReward = std::exchange(_onVideoReward, {})) {
    Log::Information("VideoReward count = {}", onReward.IsGone() ? 0 : 1);
    onReward(placement);
  }
  // Listeners are told even when no callback was pending, and after the callback has run.
  OnVideoReward(placement);
}

}  // namespace vexmo::ads
