#include "shell/home/rows/NewGameButton.h"

#include "tracking/Tracking.h"
#include "ui/system/UISystem.h"

namespace vexmo::shell {

const RegisterComponent<NewGameButton> registered("NewGameButton");

void NewGameButton::OnNewRandomGameButtonTapped() {
  if (_isFullScreen) {
    ui::UISystem::Instance()->ShowFullScreen(_menu);
  } else {
    SetInteractable(false);
    ui::UISystem::Instance()->ShowPopup(_menu);
  }
  tracking::Tracking::TrackGuiInteractionAutoView(Name());
  tracking::Tracking::TrackFunnel(tracking::FirstTimeFunnel, 4, 3);
}

}  // namespace vexmo::shell
