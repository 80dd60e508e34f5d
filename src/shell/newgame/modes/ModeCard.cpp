/*
 * Brings the card of a mode into view and passes taps on to its cell. The intro fades and grows
 * the group after a delay; OnClick raises OnPlay only while the menu is open. The menu is looked
 * up among the parents at each call, so the card has to sit below a UIViewController.
 */
#include "shell/newgame/modes/ModeCard.h"

#include "services/audio/AudioManager.h"
#include "shell/newgame/StartNewGameScroller.h"
#include "ui/views/UIViewController.h"

namespace vexmo::shell {

namespace {

void Plop() {
  if (auto* audio = services::AudioManager::Instance()) audio->PlayAudio(services::AudioEnum::NewGameMenuPlop, 0.1f);
}

}  // namespace

void ModeCard::Awake() {
  for (const Ref<Button>& button : _buttons) button->OnClick.Add({this, &ModeCard::OnClick});
}

// With the default delay of 0.25 the card waits 0.25 beside a solo banner and 0.1 without one.
void ModeCard::PlayIntroAboveSolo() { PlayIntroAfter(_startDelay - (StartNewGameScroller::OffersSolo() ? 0 : 0.15)); }

void ModeCard::PlayIntroAfter(double delay) {
  // An intro may still be running when the next one begins, and two tweens would then pull at the
  // same alpha and scale.
  _fade.Stop();
  _growth.Stop();
  _fade = Tween::Alpha(*_group, 1, _duration).From(0).Delay(delay);
  _growth = Tween::Scale(_group->Object(), 1, _duration)
                .From(0)
                .Delay(delay)
                .Ease(Ease::OutBack.Overshooting(1))
                .OnStart({this, [] { Plop(); }});
}

ui::UIViewController& ModeCard::Menu() const { return *Object().GetComponentInParents<ui::UIViewController>(); }

void ModeCard::CloseMenu() const { Menu().Navigateback(); }

void ModeCard::OnClick() {
  if (Menu().IsOpen()) OnPlay();
}

const Register<ModeCard> registered;

}  // namespace vexmo::shell
