#pragma once

#include "shell/newgame/friends/SocialCell.h"
#include "ui/lists/BaseScroller.h"

namespace vexmo::shell {

struct SocialViewModel : ui::ILoadableModel {
  bool IsSearchResult = false;
  std::vector<account::VexmoUser> Users;
  bool HasLoaded = false;

  bool IsFullyLoaded() const override { return HasLoaded; }
};

// The friends, three to a row, each with what the player can do with them next.
class SocialViewScroller : public ui::BaseScroller<SocialViewModel> {
 public:
  static constexpr const char* ViewName = "SocialView";

 protected:
  void AddCells() override;

 private:
  void HandleCellButtonClick(SocialCell& cell);
};

}  // namespace vexmo::shell
