/*
 * Turns the mediation's rewarded events into log lines, tracking and static events for the game.
 * The static events are process-wide, so listeners don't need the unit itself. A reward is
 * announced to the game first and tracked after that.
 */
#include "ads/units/RewardedVideo.h"

namespace vexmo::ads {

namespace {
struct VideoEvents {
  Event<const std::string&> rewardReceived;
  Event<> loaded;
  Event<> dismissed;
  Event<> clicked;
};
}  // namespace

Event<const std::string&>& RewardedVideo::OnRewardReceivedEvent() { return ProcessWide<VideoEvents>().rewardReceived; }
Event<>& RewardedVideo::OnLoadedEvent() { return ProcessWide<VideoEvents>().loaded; }
Event<>& RewardedVideo::OnDismissedEvent() { return ProcessWide<VideoEvents>().dismissed; }
Event<>& RewardedVideo::OnClickedEvent() { return ProcessWide<VideoEvents>().clicked; }
// Replaces all the events with new ones, so listeners from elsewhere are dropped as well and must
// subscribe again.
void RewardedVideo::ClearEvents() { ProcessWide<VideoEvents>() = {}; }

void RewardedVideo::Attach() {
  Rewarded& unit = *AdMediatorApi::Rewarded();
  Listen(unit.OnAdLoaded, [this] { Note("OnAdLoaded"); });
  Listen(unit.OnAdLoadFailed, [this] { Note("OnAdLoadFailed"); });
  // A load is tracked from here, while OnAdLoaded above is just noted, so it isn't tracked twice.
  Listen(unit.OnAdAvailabilityChanged, [this](bool isAvailable) {
    Note(isAvailable ? "Availability changed to: True" : "Availability changed to: False");
    if (!isAvailable) return;
    Track("loaded");
    OnLoadedEvent()();
  });
  Listen(unit.OnAdClicked, [this] {
    Note("Clicked on a RV");
    OnClickedEvent()();
  });
  Listen(unit.OnAdHidden, [this] {
    Track("closed");
    OnDismissedEvent()();
  });
  Listen(unit.OnAdDisplayed, [this] { OnShown(_placement); });
  // Whoever waits for the end of the video is released here too, though nothing was shown and no
  // "closed" is tracked.
  Listen(unit.OnAdDisplayFailed, [] { OnDismissedEvent()(); });
  Listen(unit.OnAdReceivedReward, [this] {
    const std::string placement = _placement;  // a listener may load the next one, which clears it
    OnRewardReceivedEvent()(placement);
    // Put back for the tracking below. If the placement was "shop" and a listener called Load,
    // _placement is empty by now, and the reward would be tracked without "shop".
    _placement = placement;
    Track("rewarded", true);
    TrackImpression("rewarded", Random::Guid());
  });
}

}  // namespace vexmo::ads
