#include "economy/shop/ShopViewController.h"

#include "economy/currency/CurrencyMethods.h"
#include "economy/shop/FreeTicket.h"
#include "economy/shop/ShopCells.h"
#include "economy/shop/ShopTabViewUnreadDataHandle.h"
#include "economy/store/ShopHelper.h"
#include "services/bus/Broadcaster.h"
#include "services/bus/Messages.h"

namespace vexmo::economy {

using services::Broadcaster;
using services::OpenCoinShopPopupMessage;

const RegisterComponent<ShopViewScroller> shopViewScroller("ShopViewScroller");
const RegisterComponent<ShopViewController> shopViewController("ShopViewController");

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
                    Scroller().ScrollToTop();
                  }});
  Broadcaster::Subscribe<StoreLoadedMessage>().Do({this, [this](const StoreLoadedMessage&) { Init(); }});
  Broadcaster::Subscribe<OpenCoinShopPopupMessage>().Do(
      {this, [](const OpenCoinShopPopupMessage& message) { ShopHelper::OpenShopPopup(message.Missing); }});
}

void ShopViewController::Init() {
  const auto model = std::make_shared<ShopViewModel>();
  model->IsFullyLoaded = CurrencyMethods::Instance().IsStoreLoaded();
  Scroller().Init(model);
  FreeTicket::Instance().OnChanged();  // for the badge: the cooldown may have run out
}

}  // namespace vexmo::economy
