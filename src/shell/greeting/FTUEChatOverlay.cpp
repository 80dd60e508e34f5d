/*
 * Leads the player through the messages. Init loads them, fades in the backdrop and schedules
 * BeginIntro after 1.2 s; from then on OnMessageShown and OnTap pass the state back and forth
 * until the tap after the last message starts Close.
 */
#include "shell/greeting/FTUEChatOverlay.h"

#include "ui/system/UISystem.h"

namespace vexmo::shell {

void FTUEChatOverlay::Init(Action<float> onComplete) {
  _onComplete = std::move(onComplete);
  _messages = FTUEMessages::GetMessages();
  _button->OnClick.Add({this, &FTUEChatOverlay::OnTap});
  constexpr double look = 0.7;  // at the page: straight after the loading overlay it would only flash up
  Tween::Alpha(*_shadow, 0.65f, 0.3).From(0).Delay(look);
  Tween::Alpha(*_floor, 1, 0.3).Delay(look);
  DelayedCall::After(look + 0.5, {this, &FTUEChatOverlay::BeginIntro});
}

void FTUEChatOverlay::BeginIntro() {
  _messageController->AnimateInAvatarAndShowMessage(_messages.front(), {this, &FTUEChatOverlay::OnMessageShown});
}

void FTUEChatOverlay::OnMessageShown() {
  _state = State::TapToContinue;
  Tween::Alpha(*_tapLabel, 1, 0.2);
}

void FTUEChatOverlay::OnTap() {
  if (_state == State::Intro || _state == State::Outro) return;
  const bool isOver = ++_currentMessageIndex == _messages.size();
  // A last message that is fully shown stays, to fade out with the group. Otherwise the kill also
  // keeps a late OnMessageShown from changing the state.
  if (!isOver || _state == State::AnimatingMessage) _messageController->KillAnimation();
  Tween::StopAllOf(*_tapLabel);
  _tapLabel->SetAlpha(0);
  _state = isOver ? State::Outro : State::AnimatingMessage;
  _button->Object().StandAnew();  // the second of two quick taps would skip what nobody has read
  if (isOver)
    StartRoutine(Close());
  else
    _messageController->SetText(_messages[_currentMessageIndex], {this, &FTUEChatOverlay::OnMessageShown}, true);
}

Routine FTUEChatOverlay::Close() {
  // Told before the fade, as hiding follows after 0.65 s, within the 0.75 s announced.
  _onComplete(0.75f);
  co_await Seconds{0.3};
  Tween::Alpha(*_group, 0, 0.3);
  co_await Seconds{0.35};
  ui::UISystem::Instance()->HideCustomNotification(this);
}

const Register<FTUEChatOverlay> registered;

}  // namespace vexmo::shell
