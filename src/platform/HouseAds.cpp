/*
 * Plays the part of an advertising network with the game's own pictures and answers through the
 * callbacks of each format. Load marks a unit as loaded, Show uses that mark up, and Present ties
 * a new view to the callbacks. Banners need no Load and are made at once.
 */
#include "platform/HouseAds.h"

#include "engine/canvas/Button.h"
#include "engine/canvas/Image.h"
#include "engine/core/DelayedCall.h"
#include "engine/objects/Template.h"
#include "platform/Desktop.h"
#include "platform/HouseAdView.h"

namespace vexmo::platform {

namespace {
constexpr const char* Network = "House";
constexpr double LoadingSeconds = 0.2, VideoSeconds = 5;
const AdError NoFill{204, "No fill", "the house has nothing to show"};
const AdError NotShown{-1, "The advertisement could not be shown", ""};
}  // namespace

void HouseAds::Initialize(const std::string&, const std::string&) {
  // Reported by a delayed call and not from inside Initialize, so the caller can finish its own
  // setup first.
  DelayedCall::After(0, {this, [this] { Initialized(); }});
}

void HouseAds::ShowDebugger() {
  ShowNotice("Advertisements", fmt::format("Shown: {}. Loaded: {}", _shownCount, fmt::join(_loaded, ", ")));
}

void HouseAds::Load(AdFormat format, const std::string& unitId) {
  DelayedCall::After(LoadingSeconds, {this, [=, this] {
                                        // HasFill is read when the delay is over, so a change
                                        // during the loading still counts.
                                        if (!HasFill) return CallbacksOf(format).LoadFailed(NoFill);
                                        // Marked before the callback, so that IsReady already
                                        // answers true inside it.
                                        _loaded.insert(unitId);
                                        CallbacksOf(format).Loaded({unitId, Network});
                                      }});
}

void HouseAds::Show(AdFormat format, const std::string& unitId, const std::string& placement) {
  const AdInfo info{unitId, Network, placement};
  // The mark is erased first, so a unit that fails to show is used up as well and must be loaded
  // again. A view that is still open refuses the next one.
  if (_loaded.erase(unitId) && !FailsToShow && !_view) return Present(format, info);
  DelayedCall::After(0, {this, [=, this] { CallbacksOf(format).DisplayFailed(NotShown, info); }});
}

bool HouseAds::CoversTheGame() const { return static_cast<bool>(_view); }

void HouseAds::Present(AdFormat format, const AdInfo& info) {
  AdCallbacks& callbacks = CallbacksOf(format);
  _view = &Instantiate(*Templates::Named("HouseAd").GetComponent<HouseAdView>());
  _view->Object().KeepAcrossScenes();
  _view->OnClicked = {this, [&callbacks, info] { callbacks.Clicked(info); }};
  _view->OnClosed = {this, [&callbacks, info](bool isWatched) {
                       // The reward comes before Hidden, so a game that goes on at Hidden has it
                       // by then.
                       if (isWatched) callbacks.RewardReceived(info);
                       callbacks.Hidden(info);
                     }};
  // The count picks the slide, modulo their number: with 3 slides the fourth showing has count 3
  // and gets the first slide again.
  _view->Play(_shownCount++, format == AdFormat::Rewarded ? VideoSeconds : 0);
  callbacks.Displayed(info);
  callbacks.RevenuePaid(info);
}

void HouseAds::CreateBanner(const std::string& unitId, const Colour& background, const std::string& placement) {
  // The old banner goes even when there is no fill and nothing takes its place.
  if (_banner) _banner->DestroyAtOnce();
  AdCallbacks& callbacks = CallbacksOf(AdFormat::Banner);
  if (!HasFill) return callbacks.LoadFailed(NoFill);
  const AdInfo info{unitId, Network, placement};
  _banner = &Instantiate(Templates::Named("HouseBanner"));
  _banner->KeepAcrossScenes();
  _banner->GetComponentInChildren<Image>(true)->SetColour(background);
  _banner->GetComponentInChildren<Button>(true)->OnClick.Add({this, [&callbacks, info] { callbacks.Clicked(info); }});
  callbacks.Loaded(info);
  callbacks.RevenuePaid(info);
}

void HouseAds::SetBannerShown(const std::string&, bool isShown) {
  if (_banner) _banner->SetActive(isShown);
}

}  // namespace vexmo::platform
