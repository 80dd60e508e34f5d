/*
 * Reaches the duel's screen through the parent view controller: Game() needs a parent of that
 * type, so RoundManager() tests for one first and yields null without it.
 */
#include "duel/view/GameSubView.h"

#include "duel/view/ClassicGameViewController.h"

namespace vexmo::duel {

ClassicGameViewController& GameSubView::Game() const {
  return dynamic_cast<ClassicGameViewController&>(*ParentViewController());
}

IRoundManager* GameSubView::RoundManager() const { return ParentViewController() ? Game().RoundManager() : nullptr; }

bool GameSubView::IsOnStage() const {
  return ParentDisplayer() && ParentDisplayer()->GetCurrentView() == this && RoundManager();
}

}  // namespace vexmo::duel
