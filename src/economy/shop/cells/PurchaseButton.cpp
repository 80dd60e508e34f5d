/*
 * Shows a product's price and leads a click through to its purchase. Init fills _offer with the
 * price and with callbacks to IsStillOffered and Purchase; Buy makes its checks and hands that
 * offer to economy::Buy. Purchase blocks the button and starts the transaction, and the success or
 * failure event from CurrencyMethods unblocks it. Init must run before a click can do anything,
 * since it attaches the click handler and sets _product, on which the purchase methods rely.
 */
#include "economy/shop/cells/PurchaseButton.h"

#include "backend/Vantor.h"
#include "economy/currency/Currency.h"
#include "economy/currency/CurrencyManager.h"
#include "economy/currency/CurrencyMethods.h"
#include "economy/shop/Catalogue.h"
#include "economy/store/OfferLayoutData.h"
#include "economy/store/ShopHelper.h"
#include "platform/ScreenReader.h"
#include "platform/ScreenReaderElement.h"
#include "services/caching/StateVersion.h"
#include "services/images/TextureDownloadUtils.h"
#include "services/texts/Localisation.h"
#include "tracking/Tracking.h"
#include "ui/system/UISystem.h"

namespace vexmo::economy {

using backend::CurrencyId;
using services::Localisation;

namespace {

constexpr double SpinnerDelay = 0.1;  // a quick answer shows none

std::string SpokenAmount(CurrencyId id, const std::string& amount) {
  const SectionData* section = ShopHelper::FindSection(CurrencyManager::GetCurrencyTypeFromCurrencyId(id));
  return section ? fmt::format("{} {}", Localisation::Text(section->CurrencyLoca), amount) : amount;
}

}  // namespace

std::string PurchaseButton::SpokenName(const Product& product, const backend::OfferData* offer) {
  if (product.WalletData)
    return SpokenAmount(product.WalletData->CurrencyId, std::to_string(product.WalletData->Amount));
  const auto layout = offer ? OfferLayoutData::CreateOfferLayoutData(offer->Config) : std::nullopt;
  // A product named X is looked up as shop_look_X unless an offer's layout gives a title; a term
  // without text gives an empty name.
  const std::string term = layout ? layout->TitleLoca : "shop_look_" + product.Name;
  return Localisation::HasText(term) ? Localisation::Text(term) : "";
}

void PurchaseButton::Init(const Product& product, int amount, const backend::OfferData* offer) {
  CurrencyMethods& methods = CurrencyMethods::Instance();
  // _product is empty only before the first Init, so a button set up again doesn't attach its
  // handlers twice.
  if (!_product) {
    OnClick.Add({this, &PurchaseButton::Buy});
    methods.OnPurchaseSuccess.Add({this, &PurchaseButton::OnAnyPurchaseSuccess});
    methods.OnPurchaseFail.Add({this, &PurchaseButton::OnAnyPurchaseFail});
  }
  _isInteractionBlocked = methods.IsPurchasing(product);
  _product = product;
  _productAmount = amount;
  // A copy, so the button doesn't depend on how long the caller's offer lives.
  _offerData = offer ? std::optional(*offer) : std::nullopt;

  const CurrencyWrapper* currency = methods.GetCurrencyForProduct(product);
  const Currency* type = currency ? Currency::Find(currency->CurrencyId()) : nullptr;
  // The price covers the whole amount, so 2 pieces at 50 make 100; IsStillOffered compares against
  // this figure later.
  _offer = {.Reason = product.Name,
            .Price = type ? NarrowAmount(currency->GetCost(product) * amount) : 0,
            .IsStillOffered = {this, [this] { return IsStillOffered(); }},
            .OnChanged = &services::StateVersion::Raise,
            .Currency = type ? type->Type : CurrencyType::Undefined,
            .Purchase = {this, &PurchaseButton::Purchase}};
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
  // The block holds at once and only the look waits. If the answer comes within 0.1 seconds, the
  // delayed calls find the flag already cleared and no spinner appears.
  CallAfter(SpinnerDelay, [this] { ShowState(); });
}

void PurchaseButton::ShowState() {
  _spinner->SetActive(_isInteractionBlocked);
  _price->SetActive(!_isInteractionBlocked);
}

void PurchaseButton::Buy() {
  if (!services::ConnectionUtils::HasInternetAccess()) return ui::UISystem::Instance()->ShowNoInternetConnectionPopup();
  CurrencyMethods& methods = CurrencyMethods::Instance();
  // A late purchase is retried instead of starting a second one.
  if (methods.IsPurchaseLate()) {
    backend::Vantor::Instance()->QueueExecutor().RetryNow();
    return ui::UISystem::Instance()->ShowNoInternetConnectionPopup();
  }
  if (_isInteractionBlocked || _isInteractionBlockedExternally) return;
  if (methods.IsPurchasing()) return;  // one at a time

  // A copy, so that an Init during the purchase can't change which product the handlers are told
  // of.
  const Product product = *_product;
  tracking::Tracking::TrackGuiInteractionAutoView("PurchaseButton", product.Name);
  OnProductClicked(product, economy::Buy(_offer));
}

// Another device may have bought it, or its time may be up.
bool PurchaseButton::IsStillOffered() const {
  CurrencyMethods& methods = CurrencyMethods::Instance();
  const Product* product = methods.GetProductData(_product->Name);
  const CurrencyWrapper* currency = product ? methods.GetCurrencyForProduct(*product) : nullptr;
  // A product set up at 100 that now costs 120 counts as no longer offered.
  if (!currency || currency->GetCost(*product) * _productAmount != _offer.Price) return false;
  if (product->Type == backend::ProductType::OneTime && methods.GetProductsOwned(*product) > 0) return false;
  const backend::OfferData* offer = _offerData ? Catalogue::FindOffer(_offerData->CampaignKey) : nullptr;
  return !_offerData || (offer && offer->AvailableItems > 0 && !Catalogue::HasEnded(*offer));
}

bool PurchaseButton::Purchase() {
  CurrencyMethods& methods = CurrencyMethods::Instance();
  // Blocked before the call: if the answer came while it still ran, blocking afterwards would
  // leave the button stuck.
  BlockInteraction(true);
  const bool hasStarted = methods.PurchaseProduct(*_product, methods.GetCurrencyForProduct(*_product), _productAmount);
  if (!hasStarted) BlockInteraction(false);
  return hasStarted;
}

void PurchaseButton::OnAnyPurchaseSuccess(const Product& product) {
  // The event comes for any product, so each button picks out its own by id.
  if (product.ProductId != _product->ProductId) return;
  BlockInteraction(false);
  platform::ScreenReader::Get().Speak(Localisation::Text("GENERAL_DONE"));
  OnPurchaseSuccess(product);
}

void PurchaseButton::OnAnyPurchaseFail(const Product& product, const std::exception& error) {
  if (product.ProductId != _product->ProductId) return;
  BlockInteraction(false);
  OnPurchaseFailed(product, error);
}

const Register<PurchaseButton> registered;

}  // namespace vexmo::economy
