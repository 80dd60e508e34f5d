#pragma once

#include "economy/counters/CurrencyCounter.h"
#include "ui/lists/BaseScrollerViewController.h"

namespace vexmo::economy {

struct ShopViewModel : ui::IViewModel {
  bool IsFullyLoaded = false;
};

class ShopViewScroller : public ui::BaseScroller<ShopViewModel> {
 protected:
  void AddCells() override;
};

// The shop's page in the navigation bar.
class ShopViewController : public ui::BaseScrollerViewController<ShopViewModel, ShopViewScroller> {
 public:
  void SetModel(const ui::ViewModelRef&) override {}
  std::unique_ptr<ui::IUnreadDataHandle> GetUnreadHandle() override;

  void Awake() override;
  void Start() override;

  static constexpr auto Fields() {
    return ExtendFields<BaseScrollerViewController>(Field("ticketCounter", &ShopViewController::_ticketCounter),
                                                    Field("coinCounter", &ShopViewController::_coinCounter));
  }

 private:
  void Init();

  Ref<CurrencyCounter> _ticketCounter, _coinCounter;
};

}  // namespace vexmo::economy
