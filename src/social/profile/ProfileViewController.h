#pragma once

#include "social/profile/ProfileViewScroller.h"
#include "ui/lists/BaseScrollerViewController.h"

namespace vexmo::social {

// The local player's statistics as a list.
class ProfileViewController : public ui::BaseScrollerViewController<ProfileViewModel, ProfileViewScroller> {
 public:
  void SetModel(const ui::ViewModelRef&) override;  // it makes its own

 private:
  void ShowStatistics(const VexmoUserStatisticsClassic& statistics, bool hasLoaded);
};

}  // namespace vexmo::social
