#pragma once

#include "ui/views/UIViewController.h"

namespace vexmo::duel {

class ClassicGameViewController;
class IRoundManager;

// One of the stages that the duel's screen shows below its header.
class GameSubView : public ui::UIViewController {
 protected:
  ClassicGameViewController& Game() const;
  IRoundManager* RoundManager() const;  // none once the duel has been left
  bool IsOnStage() const;               // no longer while it hides, or the duel is left
};

}  // namespace vexmo::duel
