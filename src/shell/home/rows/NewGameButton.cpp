/*
 * Opens `_menu` at a tap, full screen or as a popup, and tracks the tap. It also waits for the
 * message that the welcome is completed, and then for the home page to be in front. At that point
 * it clicks the button itself or starts `Beckon`, depending on where the input was.
 */
#include "shell/home/rows/NewGameButton.h"

#include "engine/input/Input.h"
#include "services/bus/Messages.h"
#include "tracking/Tracking.h"
#include "ui/system/UISystem.h"

namespace vexmo::shell {

void NewGameButton::Start() {
  _button->OnClick.Add({this, &NewGameButton::OnNewRandomGameButtonTapped});
  // The position is read as the message comes and kept as a bool, since the input may be elsewhere
  // once the home page is in front.
  services::Broadcaster::Subscribe<services::UserCompletedWelcomeFTUE>().Do(
      {this, [this](const auto&) { OnGreeted(Object().Transform.WorldBounds().Contains(Input::Position())); }});
}

// The host's last words name this button, so the tap that closes them may be meant for it.
void NewGameButton::OnGreeted(bool isTapped) {
  ui::UISystem::Instance()->HomePage()->WhenInFront({this, [this, isTapped] {
                                                       if (isTapped)
                                                         _button->Click();
                                                       else
                                                         StartRoutine(Beckon());
                                                     }});
}

Routine NewGameButton::Beckon() {
  // Four beats in 4.8 seconds: a punch takes 0.7 of its 1.2, and the rest is a pause.
  for (int beats = 4; beats > 0; --beats) {
    Tween::PunchScale(Object(), 0.06f, 0.7, {.vibrato = 3, .elasticity = 1});
    co_await Seconds{1.2};
  }
}

void NewGameButton::OnNewRandomGameButtonTapped() {
  if (_isFullScreen) {
    ui::UISystem::Instance()->ShowFullScreen(_menu);
  } else {
    // Comes before the popup, so that a second tap can't open another.
    SetInteractable(false);
    ui::UISystem::Instance()->ShowPopup(_menu);
  }
  tracking::Tracking::TrackGuiInteractionAutoView(Name());
  tracking::Tracking::TrackFunnel(tracking::FirstTimeFunnel, 4, 3);
}

const Register<NewGameButton> registered;

}  // namespace vexmo::shell
