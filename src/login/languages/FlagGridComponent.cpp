/*
 * Fades in a grid of flags and marks the chosen one with a background and a check mark that move
 * from flag to flag. ResetLayout hides everything, and AnimateInGrid then brings in the flags and
 * chooses that of SelectedLanguage. Taps go through the same Select, so both ways end in
 * OnLanguageChanged.
 */
#include "login/languages/FlagGridComponent.h"

#include "engine/motion/Tween.h"

namespace vexmo::login {

void FlagGridComponent::Start() {
  for (FlagButtonComponent* flag : Flags()) flag->SetCallback({this, &FlagGridComponent::Select});
}

void FlagGridComponent::OnDisable() {
  Tween::StopAllOf(_flagSelectedBackgroundImage->Object());
  Tween::StopAllOf(_flagSelectedCheckImage->Object());
}

void FlagGridComponent::ShowSelection(bool isShown) {
  _flagSelectedBackgroundImage->Object().SetActive(isShown);
  _flagSelectedCheckImage->Object().SetActive(isShown);
}

void FlagGridComponent::ResetLayout() {
  ShowSelection(false);
  for (FlagButtonComponent* flag : Flags()) flag->FlagImage().SetColour({1, 1, 1, 0});
}

Routine FlagGridComponent::AnimateInGrid() {
  const auto flags = Flags();
  double delay = 0;
  for (FlagButtonComponent* flag : flags) {
    flag->FadeIn(_animDurationFlagIn, delay);
    delay += _flagStartAnimationTimeOffset;
  }
  // With 30 flags and an offset of 0.02 this waits 0.6 seconds, so at a fade of 0.8 the last flags
  // are still coming up when the marks appear.
  co_await Seconds{delay};
  ShowSelection(true);
  for (FlagButtonComponent* flag : flags)
    if (flag->Language() == SelectedLanguage) Select(*flag);
}

void FlagGridComponent::Select(FlagButtonComponent& flag) {
  SelectedLanguage = flag.Language();

  GameObject& flagObject = flag.Object();
  Tween::StopAllOf(flagObject);
  // A punch stopped halfway would otherwise leave its odd size as the start of the next.
  flagObject.Transform.Scale = {1, 1, 0};
  Tween::PunchScale(flagObject, {-0.15f, -0.15f}, _animDurationFlagPunch, {.vibrato = 8, .elasticity = 1.8f});

  GameObject& background = _flagSelectedBackgroundImage->Object();
  background.Transform.SetPosition(flagObject.Transform.Position());
  // The offset is added in anchored units, after the flag's position has been taken over.
  background.Transform.AnchoredPosition = background.Transform.AnchoredPosition + _backgroundPlace;
  Tween::StopAllOf(background);
  background.Transform.Scale = {0, 0, 1};
  Tween::Scale(background, {1, 1, 1}, _animDurationBackgroundScaleUp).Ease(Ease::OutCubic);

  GameObject& check = _flagSelectedCheckImage->Object();
  // As a child of the flag the check mark follows its punch, which the background doesn't.
  check.SetParent(&flagObject);
  check.Transform.SetLocalPosition({_checkmarkPlace.x, _checkmarkPlace.y, 0});
  Tween::StopAllOf(check);
  check.Transform.Scale = {0, 0, 1};
  Tween::InOrder(
      {Tween::Scale(check, {1, 1, 1}, _animDurationCheckmarkScaleUp),
       Tween::PunchScale(check, {0.4f, 0.4f}, _animDurationCheckmarkPunch, {.vibrato = 9, .elasticity = 0.9f})});

  OnLanguageChanged(SelectedLanguage);
}

const Register<FlagGridComponent> registered;

}  // namespace vexmo::login
