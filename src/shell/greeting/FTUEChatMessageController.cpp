/*
 * Slides the speaker in and types messages into its bubble. Enter moves the avatar into place and
 * then runs Speak, while SetText starts Speak directly, so both ways end in the same typing and
 * the same callback. KillAnimation stops routines and tweens and sets the bubble to zero scale,
 * from which the next Speak grows it.
 */
#include "shell/greeting/FTUEChatMessageController.h"

#include "engine/core/Strings.h"

namespace vexmo::shell {

void FTUEChatMessageController::AnimateInAvatarAndShowMessage(const FTUEChatMessage& message, Action<> onShown) {
  StartRoutine(Enter(message.Text, std::move(onShown)));
}

void FTUEChatMessageController::SetText(const FTUEChatMessage& message, Action<> onShown, bool bobsHead) {
  if (bobsHead) Tween::PunchRotation(*_avatar, -2, 0.45, {.vibrato = 1}).Ease(Ease::InOutSine);
  StartRoutine(Speak(message.Text, std::move(onShown)));
}

void FTUEChatMessageController::KillAnimation() {
  StopRoutines();
  // The typing tween belongs to this component, not to the text. Left running, it would go on
  // setting VisibleCharacters over the next message.
  Tween::StopAllOf(*this);
  Tween::StopAllOf(*_bubble);
  Tween::StopAllOf(*_avatar);
  _bubble->Transform.Scale = {0, 0, 1};
  _avatar->Transform.Rotation = {};
}

Routine FTUEChatMessageController::Enter(std::string text, Action<> onShown) {
  const Vector2 place = _avatar->Transform.AnchoredPosition;
  _avatar->Transform.Rotation = {0, 0, -8};
  _avatar->SetActive(true);
  Tween::Scale(*_avatar, 1, 0.3).From(0.4f).Ease(Ease::InSine);
  co_await Tween::AnchoredPosition(*_avatar, place, 0.3).From(Vector2{-700, place.y}).Ease(Ease::InSine);

  Tween::Rotation(*_avatar, {}, 1).Ease(Ease::OutElastic);
  Tween::PunchScale(*_avatar, 0.1f, 0.2, {.vibrato = 2, .elasticity = 2});
  const Tween bump =
      Tween::PunchPosition(*_avatar, {50, 0}, 0.3, {.vibrato = 2, .elasticity = 3}).Ease(Ease::OutBounce);
  co_await bump;
  co_await Seconds{0.5};
  co_await Speak(std::move(text), std::move(onShown));
}

Routine FTUEChatMessageController::Speak(std::string text, Action<> onShown) {
  constexpr float heightOfTwoLines = 404;
  constexpr double growing = 0.2;
  _text->Content = text;
  _text->VisibleCharacters = 0;
  // Up to two lines keep the height of 404; four lines add two line heights.
  _bubble->Transform.SetHeight(heightOfTwoLines + float(std::max(0, _text->LineCount() - 2)) * _text->LineHeight());
  co_await Tween::Scale(*_bubble, 1, growing).From(0).Ease(Ease::InSine);

  Tween::PunchScale(*_bubble, 0.07f, 0.25, {.vibrato = 4, .elasticity = 5});
  const auto letters = float(CharacterCount(text));
  Tween::Value(this, 0, letters, letters * _charAnimDuration, [this](float typed) {
    _text->VisibleCharacters = int(typed);
  }).Ease(Ease::Linear);
  // With 50 letters at 0.02 s typing takes 1 s and this wait 0.8 s, so onShown comes about 0.2 s
  // before the last letter.
  co_await Seconds{letters * _charAnimDuration - growing};
  onShown();
}

const Register<FTUEChatMessageController> registered;

}  // namespace vexmo::shell
