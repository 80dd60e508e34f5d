/*
 * Passes ad clicks and rewards on to attribution tracking between login and logout. Start
 * subscribes to the user methods; their login event attaches the ad handlers and their logout
 * event takes them off. Clicks on rewarded videos and on interstitials share a handler, so they
 * count alike.
 */
#include "account/VexmoUserMethods.h"
#include "ads/units/RewardedVideo.h"
#include "ads/units/VXInterstitial.h"
#include "services/singletons/PersistentSingleton.h"
#include "tracking/AttributionEventTracking.h"

namespace vexmo::ads {

namespace {

using tracking::AttributionEventTracking;

// Turns clicks and rewards into milestones while a player is logged in.
class AttributionTrackingListener : public services::PersistentSingleton<AttributionTrackingListener> {
 public:
  void Start() override {
    _userMethods->OnLoginSuccess.Add({this, [this](const backend::LoginResult&) { Listen(); }});
    _userMethods->OnLogoutStarted.Add({this, &AttributionTrackingListener::StopListening});
  }

  static constexpr auto Fields() {
    return FieldTable(Field("userMethods", &AttributionTrackingListener::_userMethods));
  }

 private:
  // Removes first, so that a second login without a logout doesn't count a click twice. The ad
  // events are static and are emptied when a unit of their format is disposed; the handlers then
  // come back with the next login.
  void Listen() {
    StopListening();
    RewardedVideo::OnRewardReceivedEvent().Add({this, &AttributionTrackingListener::OnRewarded});
    RewardedVideo::OnClickedEvent().Add({this, &AttributionTrackingListener::OnClicked});
    VXInterstitial::OnClickedEvent().Add({this, &AttributionTrackingListener::OnClicked});
  }
  // Each Remove must name the same method as its Add in Listen. The first login gets here with
  // nothing added yet.
  void StopListening() {
    RewardedVideo::OnRewardReceivedEvent().Remove({this, &AttributionTrackingListener::OnRewarded});
    RewardedVideo::OnClickedEvent().Remove({this, &AttributionTrackingListener::OnClicked});
    VXInterstitial::OnClickedEvent().Remove({this, &AttributionTrackingListener::OnClicked});
  }
  void OnRewarded(const std::string&) { AttributionEventTracking::TrackWatchRewardedVideo(); }
  void OnClicked() { AttributionEventTracking::TrackAdClicked(); }

  Ref<account::VexmoUserMethods> _userMethods;
};

}  // namespace

const Register<AttributionTrackingListener> registered;

}  // namespace vexmo::ads
