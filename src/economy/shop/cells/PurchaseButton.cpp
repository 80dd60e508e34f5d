#include "economy/shop/cells/PurchaseButton.h"

#include "economy/currency/CurrencyMethods.h"
#include "services/bus/Broadcaster.h"
#include "services/bus/Messages.h"
#include "services/images/TextureDownloadUtils.h"
#include "services/texts/Localisation.h"
#include "tracking/Tracking.h"
#include "ui/system/UISystem.h"

namespace vexmo::economy {

using backend::CurrencyId;

namespace {

const RegisterComponent<PurchaseButton> registered("PurchaseButton");

constexpr double SpinnerDelay = 0.1;  // a quick answer shows none

}  // namespace

void PurchaseButton::OfferCoinsIfNeeded(const Product& product, bool purchaseStarted) {
  if (!purchaseStarted && CurrencyMethods::GetCurrencyIdForProduct(product) == CurrencyId::Coin)
    services::Broadcaster::Publish(services::OpenCoinShopPopupMessage());
}

void PurchaseButton::Init(const Product& product, int amount, const backend::OfferData* offer) {
  CurrencyMethods& methods = CurrencyMethods::Instance();
  if (!_product) {
    OnClick.Add({this, &PurchaseButton::Buy});
    methods.OnPurchaseSuccess.Add({this, &PurchaseButton::OnAnyPurchaseSuccess});
    methods.OnPurchaseFail.Add({this, &PurchaseButton::OnAnyPurchaseFail});
  } else if (_product->ProductId != product.ProductId) {
    _isInteractionBlocked = false;  // a reused cell no longer hears how that purchase ends
  }
  _product = product;
  _productAmount = amount;
  _offerData = offer ? std::optional(*offer) : std::nullopt;

  const CurrencyWrapper* currency = methods.GetCurrencyForProduct(product);
  Text->Content = currency ? currency->GetPriceString(product) : "";
  _coinIcon->SetActive(currency && currency->CurrencyId() == CurrencyId::Coin);
  _ticketIcon->SetActive(currency && currency->CurrencyId() == CurrencyId::Stamp);
  ShowState();
}

void PurchaseButton::BlockInteraction(bool block) {
  _isInteractionBlocked = block;
  CallAfter(SpinnerDelay, [this] { ShowState(); });
}

void PurchaseButton::ShowState() {
  _spinner->SetActive(_isInteractionBlocked);
  _price->SetActive(!_isInteractionBlocked);
}

void PurchaseButton::Buy() {
  if (!services::ConnectionUtils::HasInternetAccess()) return ui::UISystem::Instance()->ShowNoInternetConnectionPopup();
  if (_isInteractionBlocked || _isInteractionBlockedExternally) return;

  const Product product = *_product;
  CurrencyMethods& methods = CurrencyMethods::Instance();
  if (methods.IsPurchasing()) return;  // its refusal would be taken for a lack of coins
  const CurrencyWrapper* currency = methods.GetCurrencyForProduct(product);
  if (!currency) return Log::Information("Currency is null");
  if (_productAmount == 0) return Log::Information("You can't buy 0 amount of a product you sillywilly!");
  if (_offerData && _offerData->AvailableItems < 1) return Log::Information("No more available items");
  tracking::Tracking::TrackGuiInteractionAutoView("PurchaseButton", product.Name);

  bool hasStarted = false;
  if (currency->CanAfford(&product, _productAmount)) {
    BlockInteraction(true);
    hasStarted = methods.PurchaseProduct(product, currency, _productAmount);
    if (!hasStarted) BlockInteraction(false);
  } else {
    Log::Information("Base Click cant afford");
  }
  OnProductClicked(product, hasStarted);
}

void PurchaseButton::OnAnyPurchaseSuccess(const Product& product) {
  if (product.ProductId != _product->ProductId) return;
  BlockInteraction(false);
  OnPurchaseSuccess(product);
}

void PurchaseButton::OnAnyPurchaseFail(const Product& product, const std::exception& error) {
  if (product.ProductId != _product->ProductId) return;
  BlockInteraction(false);
  OnPurchaseFailed(product, error);
}

}  // namespace vexmo::economy
