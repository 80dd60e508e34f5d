#include "economy/shop/cells/PurchaseButton.h"

#include "backend/Vantor.h"
#include "economy/currency/CurrencyManager.h"
#include "economy/currency/CurrencyMethods.h"
#include "economy/store/OfferLayoutData.h"
#include "economy/store/ShopHelper.h"
#include "platform/ScreenReaderElement.h"
#include "services/bus/Broadcaster.h"
#include "services/bus/Messages.h"
#include "services/images/TextureDownloadUtils.h"
#include "services/texts/Localisation.h"
#include "tracking/Tracking.h"
#include "ui/system/UISystem.h"

namespace vexmo::economy {

using backend::CurrencyId;
using services::Localisation;

namespace {

const RegisterComponent<PurchaseButton> registered("PurchaseButton");

constexpr double SpinnerDelay = 0.1;  // a quick answer shows none

std::string SpokenAmount(CurrencyId id, const std::string& amount) {
  const SectionData* section = ShopHelper::FindSection(CurrencyManager::GetCurrencyTypeFromCurrencyId(id));
  return section ? fmt::format("{} {}", Localisation::Text(section->CurrencyLoca), amount) : amount;
}

std::string SpokenName(const backend::ProductData& product, const backend::OfferData* offer) {
  if (product.WalletData)
    return SpokenAmount(product.WalletData->CurrencyId, std::to_string(product.WalletData->Amount));
  const auto layout = offer ? OfferLayoutData::CreateOfferLayoutData(offer->Config) : std::nullopt;
  const std::string term = layout ? layout->TitleLoca : "shop_look_" + product.Name;
  return Localisation::HasText(term) ? Localisation::Text(term) : "";
}

}  // namespace

void PurchaseButton::OfferCoinsIfNeeded(const Product& product, bool purchaseStarted) {
  const auto price = CurrencyMethods::GetCurrencyIdForProduct(product);
  if (!purchaseStarted && price)
    services::Broadcaster::Publish(
        services::OpenCoinShopPopupMessage{.Missing = CurrencyManager::GetCurrencyTypeFromCurrencyId(*price)});
}

void PurchaseButton::Init(const Product& product, int amount, const backend::OfferData* offer) {
  CurrencyMethods& methods = CurrencyMethods::Instance();
  if (!_product) {
    OnClick.Add({this, &PurchaseButton::Buy});
    methods.OnPurchaseSuccess.Add({this, &PurchaseButton::OnAnyPurchaseSuccess});
    methods.OnPurchaseFail.Add({this, &PurchaseButton::OnAnyPurchaseFail});
  }
  _isInteractionBlocked = methods.IsPurchasing(product);
  _product = product;
  _productAmount = amount;
  _offerData = offer ? std::optional(*offer) : std::nullopt;

  const CurrencyWrapper* currency = methods.GetCurrencyForProduct(product);
  Text->Content = currency ? currency->GetPriceString(product) : "";
  _coinIcon->SetActive(currency && currency->CurrencyId() == CurrencyId::Coin);
  _ticketIcon->SetActive(currency && currency->CurrencyId() == CurrencyId::Stamp);
  const std::string name = SpokenName(product, offer);
  GetComponent<platform::ScreenReaderElement>()->SpokenText =
      name + (name.empty() ? "" : ", ") + (currency ? SpokenAmount(currency->CurrencyId(), Text->Content) : "");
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
  CurrencyMethods& methods = CurrencyMethods::Instance();
  if (methods.IsPurchaseLate()) {
    backend::Vantor::Instance()->QueueExecutor().RetryNow();
    return ui::UISystem::Instance()->ShowNoInternetConnectionPopup();
  }
  if (_isInteractionBlocked || _isInteractionBlockedExternally) return;
  if (methods.IsPurchasing()) return;  // its refusal would be taken for a lack of coins

  const Product product = *_product;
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
