/*
 * Fades a fullscreen cover in and out and cycles loading texts on it. Static calls and holders
 * both end in FadeIn and FadeOut, which share the flags _isShowing and _isLeaving; a fade out
 * counts as showing until OnFadedOut has cleared both. Two routines run beside it under fixed
 * keys, one to hide it after a while and one for the texts. FadeIn may stop both, so PlaceText has
 * to come after it.
 */
#include "ui/overlays/LoadingIndicatorFullscreen.h"

#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "platform/ScreenReader.h"
#include "services/routines/RoutineRunner.h"
#include "services/texts/Localisation.h"
#include "ui/fitting/DeviceUtils.h"
#include "ui/fitting/MagicFit.h"

namespace vexmo::ui {

using services::RoutineRunner;

namespace {

constexpr const char* RunnerKeyAutohide = "LoadingIndicatorFullscreen";
constexpr const char* RunnerKeyTexts = "LoadingIndicatorFullscreenTexts";
constexpr double LoadingTextsInitialDelay = 2.5;
constexpr double LoadingTextsDisplayDuration = 10;
constexpr double LoadingTextsFadeDuration = 0.3;
constexpr double FadeDuration = 0.25;

// Goes through the static Hide, which looks the instance up again and does nothing if it has gone
// meanwhile.
Routine HideLater() {
  co_await Seconds{LongestUnlessTold};
  LoadingIndicatorFullscreen::Hide();
}

void StopRunning() {
  RoutineRunner::Stop(RunnerKeyAutohide);
  RoutineRunner::Stop(RunnerKeyTexts);
}

}  // namespace

void LoadingIndicatorFullscreen::Show(bool autoHide, LoadingTextPosition textPosition) {
  auto* indicator = Instance();
  if (!indicator) return;
  // _isShowing stays true during a fade out, so _isLeaving has to be asked too, or a call in that
  // time would let the overlay vanish.
  if (!std::exchange(indicator->_isShowing, true) || indicator->_isLeaving) indicator->FadeIn(autoHide);
  indicator->PlaceText(textPosition);
}

void LoadingIndicatorFullscreen::Hide() {
  if (auto* indicator = Instance()) indicator->FadeOut();
}

// Stays true during the fade out, since the container is switched off only at its end.
bool LoadingIndicatorFullscreen::IsVisible() {
  const auto* indicator = Instance();
  return indicator && indicator->_container->Object().IsActiveInHierarchy();
}

// One wait often follows another at once: the overlay comes back from wherever its fade has got to.
void LoadingIndicatorFullscreen::AddHolder(LoadingTextPosition textPosition) {
  ++_holders;
  // If the overlay is already up, just the timer of an earlier Show is stopped, so that it can't
  // hide the overlay from under the holder; the texts run on.
  if (!std::exchange(_isShowing, true) || _isLeaving)
    FadeIn(false);
  else
    RoutineRunner::Stop(RunnerKeyAutohide);
  PlaceText(textPosition);
}

void LoadingIndicatorFullscreen::RemoveHolder() {
  // Only the last holder starts the fade. The references are checked because a holder may let go
  // when the parts that FadeOut touches no longer exist.
  if (--_holders == 0 && _container && _text && _containerBottomImage) FadeOut();
}

void LoadingIndicatorFullscreen::OnDestroy() {
  // The keys are the same for every instance, so one that isn't registered must not stop the
  // routines of the one that is.
  if (IsRegistered()) StopRunning();
  PersistentSingleton::OnDestroy();
}

void LoadingIndicatorFullscreen::FadeIn(bool autoHide) {
  _cover.emplace();
  // An unfinished fade out would otherwise go on against the new fade, and its completion would
  // switch the container off.
  Tween::StopAllOf(*_container);
  // Alpha starts from 0 only for a fresh showing. Caught while leaving at 0.4, it rises from 0.4
  // to 1.
  if (!std::exchange(_isLeaving, false)) _container->Alpha = 0;
  _container->Object().SetActive(true);
  Tween::Alpha(*_container, 1, FadeDuration);
  if (autoHide)
    RoutineRunner::Run(HideLater(), RunnerKeyAutohide);
  else
    StopRunning();
}

void LoadingIndicatorFullscreen::FadeOut() {
  // Stays false if nothing was showing, so that the next FadeIn starts from 0.
  _isLeaving = _isShowing;
  // The cover is given up as the fade begins, not at its end, so views can be in front again at
  // once.
  _cover.reset();
  StopRunning();
  Tween::StopAllOf(*_container);
  Tween::StopAllOf(*_text);
  Tween::StopAllOf(*_containerBottomImage);
  Tween::Alpha(*_container, 0, FadeDuration).OnComplete({this, &LoadingIndicatorFullscreen::OnFadedOut});
}

void LoadingIndicatorFullscreen::OnFadedOut() {
  StopRunning();  // a text may have been asked for meanwhile
  _text->Object().SetActive(false);
  _container->Object().SetActive(false);
  _containerBottomImage->Object().SetActive(false);
  // The next showing may choose among all texts again.
  _alreadyDisplayedIndexes.clear();
  _isShowing = _isLeaving = false;
}

void LoadingIndicatorFullscreen::PlaceText(LoadingTextPosition position) {
  // None starts no texts and leaves those that are already running alone.
  if (position == LoadingTextPosition::None) return;
  const bool isBelow = position == LoadingTextPosition::Bottom;
  GameObject& backdrop = _containerBottomImage->Object();
  _text->Object().SetParent(isBelow ? &backdrop : _containerTop.Get());
  backdrop.SetActive(isBelow);
  if (isBelow) {
    _containerBottomImage->SetAlpha(0);
    // Done after 1.9 + 0.4 = 2.3 seconds, just before the first text comes at 2.5.
    Tween::Alpha(*_containerBottomImage, 1, 0.4).Delay(1.9).Ease(Ease::InCubic);
  }
  RoutineRunner::Run(CycleTexts(), RunnerKeyTexts);
}

void LoadingIndicatorFullscreen::FitText() {
  const float width = DeviceUtils::GetCanvasAdjustedWidth() - MagicFit::Margin();
  _text->Transform().Scale = {1, 1, 1};
  _containerTop->Transform.SetWidth(width);
  _containerBottomImage->Transform().SetWidth(width);
}

Routine LoadingIndicatorFullscreen::CycleTexts() {
  FitText();
  co_await Seconds{LoadingTextsInitialDelay};
  for (;; FitText()) {
    const std::optional<std::string> next = PickText();
    if (!next) {
      Log::Error("Failed to get localized loading text string. Aborting");
      co_return;
    }
    // The first text finds the object switched off and so has nothing to fade out.
    if (_text->Object().IsActive()) {
      Tween fade = Tween::Alpha(*_text, 0, LoadingTextsFadeDuration).Ease(Ease::InOutCubic);
      co_await fade;
    }
    _text->SetAlpha(0);
    _text->Object().SetActive(true);
    _text->Content = *next;
    platform::ScreenReader::Get().Speak(*next);
    Tween::Alpha(*_text, 1, LoadingTextsFadeDuration).Ease(Ease::InOutCubic);
    co_await Seconds{LoadingTextsFadeDuration + LoadingTextsDisplayDuration};
  }
}

// Each is shown once before one comes again, and none twice in a row.
std::optional<std::string> LoadingIndicatorFullscreen::PickText() {
  std::vector<int>& shown = _alreadyDisplayedIndexes;
  std::vector<int> left;
  for (int i = 0; i < _loadingTextsCount; ++i)
    if (std::find(shown.begin(), shown.end(), i) == shown.end()) left.push_back(i);
  // With a single text its index is always in the list after the first time, so it is simply
  // repeated.
  if (left.empty() && _loadingTextsCount > 0) left.push_back(0);
  if (left.empty()) return std::nullopt;

  const int index = Random::Choice(left);
  const char* prefix =
      _prefix == LoadingTextPrefix::Celebration ? "loading_indicator_tenyear_text_" : "loading_indicator_default_text_";
  const std::string text = services::Localisation::Text(prefix + std::to_string(index));
  if (text.empty() || text.starts_with(services::Localisation::MissingMark)) return std::nullopt;
  // Clearing just before the last one is added keeps that one in the list. With three texts, after
  // 1 and 0 comes 2: the list holds two, is cleared and becomes {2}, so the next is 0 or 1.
  if (static_cast<int>(shown.size()) >= _loadingTextsCount - 1) shown.clear();
  shown.push_back(index);
  return text;
}

const Register<LoadingIndicatorFullscreen> registered;

}  // namespace vexmo::ui
