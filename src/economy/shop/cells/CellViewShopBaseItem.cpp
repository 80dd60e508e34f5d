/*
 * Shows one product on its card with picture, amount, price button and an owned mark. SetData
 * fills the card and keeps the product, so that ShowOwnership can run again on refresh without new
 * data; the button and the owned mark take turns, never both.
 */
#include "economy/shop/cells/CellViewShopBaseItem.h"

#include "economy/currency/CurrencyMethods.h"
#include "engine/core/Culture.h"
#include "platform/ScreenReaderElement.h"
#include "services/texts/Localisation.h"
#include "ui/views/UIViewController.h"

namespace vexmo::economy {

void CellViewShopBaseItem::SetData(const ShopBaseItemCellData& data) {
  const auto& [product, layout, type] = data;
  const bool isPictured = type == StoreProductType::Standard || type == StoreProductType::Consumable;
  // Other types pass no picture and no amount, and a product without wallet data has no amount to
  // show.
  _amount->Content = isPictured && product.WalletData ? Culture::Grouped(product.WalletData->Amount) : "";
  _amount->Object().SetActive(!_amount->Content.empty());
  _icon->Show(isPictured ? layout.Icon : "", layout.IconScale, layout.UseShineEffect);
  _button->Init(product, 1);
  _product = product;
  _owned->GetComponent<platform::ScreenReaderElement>()->SpokenText =
      fmt::format("{}, {}", PurchaseButton::SpokenName(product), services::Localisation::Text("shop_owned"));
  ShowOwnership();
}

void CellViewShopBaseItem::Start() { ui::RefreshWithView(*this, {this, &CellViewShopBaseItem::ShowOwnership}); }

void CellViewShopBaseItem::ShowOwnership() {
  const bool isOwned =
      _product.Type == backend::ProductType::OneTime && CurrencyMethods::Instance().GetProductsOwned(_product) > 0;
  _owned->SetActive(isOwned);
  _button->Object().SetActive(!isOwned);
}

const Register<CellViewShopBaseItem> registered;

}  // namespace vexmo::economy
