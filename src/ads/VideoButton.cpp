/*
 * Ties a button to one rewarded video placement. The button is active while it is offered and the
 * handler reports the placement ready; a tap asks _mayWatch, then has the handler show the video,
 * whose callback leads to _onWatched.
 */
#include "ads/VideoButton.h"

#include "ads/AdsService.h"
#include "services/texts/Localisation.h"
#include "ui/views/UIViewController.h"

namespace vexmo::ads {

namespace {

RewardedVideoUnitHandler& Videos() { return AdsService::Instance().RewardedVideo; }
}  // namespace

void VideoButton::Init(std::string placement, Action<> onWatched, Function<bool()> mayWatch) {
  _placement = std::move(placement);
  _onWatched = std::move(onWatched);
  _mayWatch = std::move(mayWatch);
  auto& onClick = GetComponent<ui::VXButton>()->OnClick;
  // Removed before it is added, so that a second Init() doesn't make one tap call Watch() twice.
  onClick.Remove({this, &VideoButton::Watch});
  onClick.Add({this, &VideoButton::Watch});
  ui::RefreshWithView(*this, {this, &VideoButton::ShowIfReady});
  ShowIfReady();
}

void VideoButton::SetOffered(bool isOffered) {
  _isOffered = isOffered;
  ShowIfReady();
}

void VideoButton::ShowIfReady() { Object().SetActive(_isOffered && Videos().IsReady(_placement)); }

void VideoButton::Watch() {
  if (_mayWatch && !_mayWatch()) return;
  // The handler's callback brings a string, which is dropped here because _onWatched takes
  // nothing.
  Videos().TryShowWithCallback(_placement, {this, [this](const std::string&) { _onWatched(); }});
}

std::string WhyNoVideo(AdUnitState state) {
  using services::Localisation;
  if (state == AdUnitState::ReachedCap) return Localisation::Text("rewarded_reached_cap");
  // Every state other than the cap and the missing service reads as loading.
  return state == AdUnitState::ServiceNotAvailable ? Localisation::Text("rewarded_not_available")
                                                   : Localisation::Text("rewarded_loading");
}

const Register<VideoButton> registered;

}  // namespace vexmo::ads
