#pragma once

#include "party/entry/PartyEventScroller.h"
#include "ui/lists/BaseScrollerViewController.h"

namespace vexmo::party {

// All rewards of a party, on a screen of their own.
class PartyRewardsViewController : public ui::BaseScrollerViewController<PartyEventScrollerModel, PartyEventScroller> {
 public:
  void SetModel(const ui::ViewModelRef& viewModel) override;
};

}  // namespace vexmo::party
