#pragma once

#include <memory>

#include "duel/view/GameViewModel.h"

namespace vexmo::duel {

// Shows a duel or a special quiz, in place of one that is open.
//   OpenGameView(std::make_shared<ClassicDefaultGameViewModel>(StartReasons::Continue, roomId));
void OpenGameView(const std::shared_ptr<IGameViewModel>& model);

}  // namespace vexmo::duel
