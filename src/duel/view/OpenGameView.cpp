/*
 * Goes home first if a duel screen under the UI system reports that it is open, then shows the
 * model full screen; without a UI system nothing happens.
 */
#include "duel/view/OpenGameView.h"

#include "duel/view/ClassicGameViewController.h"
#include "ui/system/UISystem.h"

namespace vexmo::duel {

void OpenGameView(const std::shared_ptr<IGameViewModel>& model) {
  auto* screens = ui::UISystem::Instance();
  if (!screens) return;
  if (std::ranges::any_of(screens->Object().GetComponentsInChildren<ClassicGameViewController>(true),
                          &ClassicGameViewController::IsOpen))
    screens->GoHome();
  screens->ShowFullScreen<ClassicGameViewController>(model);
}

}  // namespace vexmo::duel
