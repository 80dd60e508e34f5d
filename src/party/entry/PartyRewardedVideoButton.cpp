/*
 * Leads from a tap to a rewarded video and on to the round. The tap passes the entry checks, then
 * the tracking permission step, then the video, whose reward runs the play action. Init supplies
 * both the event and that action, so it must come before the first tap.
 */
#include "party/entry/PartyRewardedVideoButton.h"

#include "ads/AdsService.h"
#include "ads/PlacementName.h"
#include "party/entry/EntryChecks.h"
#include "services/images/TextureDownloadUtils.h"
#include "shell/push/PermissionsMethods.h"
#include "tracking/Tracking.h"

namespace vexmo::party {

namespace {
constexpr const char* Placement = ads::PlacementName::RewardedVideoTickets;

ads::RewardedVideoUnitHandler& Videos() { return ads::AdsService::Instance().RewardedVideo; }
}  // namespace

bool PartyRewardedVideoButton::IsVideoReady() { return Videos().IsReady(Placement); }

void PartyRewardedVideoButton::Awake() { _button->OnClick.Add({this, &PartyRewardedVideoButton::TryShowVideoAd}); }

void PartyRewardedVideoButton::Init(std::shared_ptr<PartyEventData> event, Action<> play) {
  _eventData = std::move(event);
  _playCallback = std::move(play);
}

// Takes a snapshot of the video's state. Nothing in this class repeats it when a video loads or
// runs out, so the owner has to call it again.
void PartyRewardedVideoButton::UpdateState() {
  const bool isAvailable = Videos().GetState(Placement) == ads::AdUnitState::Ready;
  _button->SetInteractable(isAvailable);
  _icon->SetAlpha(isAvailable ? 1 : 0.62f);
}

void PartyRewardedVideoButton::TryShowVideoAd() {
  // This only records the tap; the refusal itself comes from MayEnter, which asks for the
  // connection again.
  if (!services::ConnectionUtils::HasInternetAccess())
    tracking::Tracking::TrackGuiInteractionAutoView(Name(), "No Internet");
  if (!MayEnter(_eventData.get(), Name())) return;
  // ShowVideo ignores the bool it is called with, so the video is tried after either answer.
  shell::PermissionsMethods::Instance()->TryAskForTrackingPermission(shell::TrackingPermissionContext::ArenaRV,
                                                                     {this, &PartyRewardedVideoButton::ShowVideo});
}

// Only the button that showed the video hears of its reward, however many are on the screen.
void PartyRewardedVideoButton::ShowVideo(bool) {
  // Recorded before the video is tried, so it stands for passed checks and not for an earned
  // reward.
  tracking::Tracking::TrackGuiInteractionAutoView(Name(), "Success");
  Videos().TryShowWithCallback(Placement, {this, [this](const std::string&) { _playCallback(); }});
}

const Register<PartyRewardedVideoButton> registered;

}  // namespace vexmo::party
