/*
 * Builds the shop's page from the store layout, and rebuilds it whenever the page is about to
 * show, the store has loaded or the commerce data has changed. These three paths end in Init,
 * which makes a new model and gives it to the scroller; AddCells reads that model to decide
 * whether there is anything to list.
 */
#include "economy/shop/ShopViewController.h"

#include "backend/commerce/CommerceMethods.h"
#include "economy/currency/CurrencyMethods.h"
#include "economy/shop/Catalogue.h"
#include "economy/shop/ShopCells.h"
#include "economy/shop/ShopTabViewUnreadDataHandle.h"
#include "services/bus/Broadcaster.h"

namespace vexmo::economy {

void ShopViewScroller::AddCells() {
  const auto& layout = CurrencyMethods::Instance().StoreLayout();
  if (!_model->IsFullyLoaded || !layout) return;
  for (const auto& cell : ShopCells::OfShop(*layout)) AddCell(cell);
}

std::unique_ptr<ui::IUnreadDataHandle> ShopViewController::GetUnreadHandle() {
  return std::make_unique<ShopTabViewUnreadDataHandle>();
}

void ShopViewController::Awake() {
  OnWillShow.Add({this, [this] {
                    Init();
                    Scroller().Scroller().SetScrollPosition(0);
                    // The next one may have begun.
                    if (std::ranges::any_of(Catalogue::GetOffers(), Catalogue::HasEnded))
                      CurrencyMethods::Instance().GetCommerceMethods().FetchServerData();
                  }});
  services::Broadcaster::Subscribe<StoreLoadedMessage>().Do({this, [this](const StoreLoadedMessage&) { Init(); }});
  CurrencyMethods::Instance().GetCommerceMethods().OnCommerceDataUpdated.Add({this, &ShopViewController::Init});
}

void ShopViewController::Init() {
  const auto model = std::make_shared<ShopViewModel>();
  // Taken once per model, so a store that loads later needs another Init before its cells appear.
  model->IsFullyLoaded = CurrencyMethods::Instance().IsStoreLoaded();
  Scroller().Init(model);
}

const Register<ShopViewScroller, ShopViewController> registered;

}  // namespace vexmo::economy
