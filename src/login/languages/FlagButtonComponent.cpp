/*
 * Shows a language's flag on a button, fades it in and passes taps to a callback.
 */
#include "login/languages/FlagButtonComponent.h"

#include "engine/motion/Tween.h"

namespace vexmo::login {

void FlagButtonComponent::Awake() {
  OnClick.Add({this, &FlagButtonComponent::OnTap});
  _flagImage->SetSprite(services::FlagsSource::Instance().GetFlag(_language));
}

void FlagButtonComponent::FadeIn(double seconds, double delay) {
  // At 0.5 the colour channels are halved, while alpha still ends at 1.
  const float grey = services::VXLanguageHelper::IsLanguageEnabled(_language) ? 1 : 0.5f;
  Tween::Colour(*_flagImage, {grey, grey, grey, 1}, seconds).Ease(Ease::OutCubic).Delay(delay);
}

void FlagButtonComponent::OnDisable() {
  Tween::StopAllOf(*_flagImage);
  // The grid's punch runs on this object.
  Tween::StopAllOf(Object());
}

const Register<FlagButtonComponent> registered;

}  // namespace vexmo::login
