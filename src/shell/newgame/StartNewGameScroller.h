#pragma once

#include "ui/lists/BaseScroller.h"
#include "ui/views/UIViewController.h"

namespace vexmo::shell {

struct NewGameScrollerModel : ui::IViewModel {};

// What the player could start now. The duel stands last, next to the thumb.
class StartNewGameScroller : public ui::BaseScroller<NewGameScrollerModel> {
 public:
  static bool OffersSolo();  // until the player has tried it

  static constexpr auto Fields() {
    return ExtendFields<ScrollerBase>(Optional("specialQuizzesView", &StartNewGameScroller::_specialQuizzesView));
  }

 protected:
  void AddCells() override;

 private:
  void AddEventCells();

  Ref<ui::UIViewController> _specialQuizzesView;  // without it there is no banner
};

}  // namespace vexmo::shell
