#pragma once

#include "ui/lists/BaseScrollerViewController.h"

namespace vexmo::gallery {

struct PlayersModel : ui::ILoadableModel {
  int count = 0;  // of rows, more or less
  std::string pictures;

  bool IsFullyLoaded() const override { return true; }
};

// Groups of players with a hint between some of them.
class PlayersScroller : public ui::BaseScroller<PlayersModel> {
 public:
  static constexpr auto Fields() { return ScrollerBase::Fields(); }

 private:
  void AddCells() override;
};

class PlayersPage : public ui::BaseScrollerViewController<PlayersModel, PlayersScroller> {
 public:
  static std::string& Pictures();  // where the faces come from

  void SetModel(const ui::ViewModelRef& model) override;
  std::unique_ptr<ui::IUnreadDataHandle> GetUnreadHandle() override;
  void NavBarTappedWhenActive() override { Scroller().ScrollToTop(); }
};

}  // namespace vexmo::gallery
