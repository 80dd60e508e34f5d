#pragma once

#include "ui/lists/BaseScrollerViewController.h"

namespace vexmo::economy {

struct ShopViewModel : ui::IViewModel {
  bool IsFullyLoaded = false;
};

class ShopViewScroller : public ui::BaseScroller<ShopViewModel> {
 protected:
  void AddCells() override;
};

// The shop's page in the navigation bar. Its balances are those in the header above the pages.
class ShopViewController : public ui::BaseScrollerViewController<ShopViewModel, ShopViewScroller> {
 public:
  void SetModel(const ui::ViewModelRef&) override {}
  std::unique_ptr<ui::IUnreadDataHandle> GetUnreadHandle() override;

  void Awake() override;

 private:
  void Init();
};

}  // namespace vexmo::economy
