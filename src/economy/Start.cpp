/*
 * Fills the view system's shop seam with an adapter that passes each request on to ShopHelper.
 */
#include "economy/Start.h"

#include "economy/store/ShopHelper.h"
#include "ui/seams/Shop.h"

namespace vexmo::economy {

namespace {

class ShopForHeaders : public ui::Shop {
 public:
  void OpenShopPopup(services::CurrencyType type) override { ShopHelper::OpenShopPopup(type); }
};

}  // namespace

void Start() { services::Seam<ui::Shop>::Fill(std::make_unique<ShopForHeaders>()); }

}  // namespace vexmo::economy
