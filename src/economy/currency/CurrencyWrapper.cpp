/*
 * Answers questions about balance, price and affordability for one currency by asking the module's
 * wallet documents and commerce methods. Only a currency of the Wallet kind has these: any other
 * yields no document, no price and a balance of 0. Listeners are called with the wrapper itself,
 * so they read the new values back through it.
 */
#include "economy/currency/CurrencyWrapper.h"

#include "backend/commerce/CommerceMethods.h"
#include "economy/currency/CurrencyMethods.h"
#include "engine/core/Culture.h"
#include "services/texts/ScriptLocalization.h"

namespace vexmo::economy {

using backend::PriceData;
using backend::ProductData;

// The last call runs all registered listeners, not just the new one, so a listener must bear being
// called without a change. While callbacks are disabled, the new one isn't called either.
void CurrencyWrapper::RegisterWalletListener(const Listener& listener) {
  _currencyRefreshedEvent.Add(listener);
  TriggerCurrencyRefreshed();
}

void CurrencyWrapper::TriggerCurrencyRefreshed() {
  if (_module.CallbacksEnabled()) _currencyRefreshedEvent(*this);
}

backend::WalletPersistedData* CurrencyWrapper::Document() const {
  return IsWallet() ? _module.GetWallet(CurrencyId()) : nullptr;
}

// Gives a copy, so edits to it don't reach the document. The fallback still carries this
// currency's id.
backend::WalletData CurrencyWrapper::GetWallet() const {
  auto* document = Document();
  return document && document->IsSet() ? *document->Get() : backend::WalletData{.Currency = int(CurrencyId())};
}

int64_t CurrencyWrapper::GetAvailableAmount() const {
  return IsWallet() ? _module.GetCommerceMethods().GetAvailableAmount(CurrencyId()) : 0;
}

void CurrencyWrapper::LocalWalletChange(int64_t amount) {
  if (auto* document = Document()) document->AddAmount(amount);
}

// The pointer leads into the product's own price list, so it holds no longer than that list does.
const PriceData* CurrencyWrapper::FindPrice(const ProductData& product) const {
  const auto found = std::ranges::find(product.Prices, CurrencyId(), &PriceData::CurrencyId);
  return IsWallet() && found != product.Prices.end() ? &*found : nullptr;
}

int64_t CurrencyWrapper::GetCost(const ProductData& product) const {
  const PriceData* price = FindPrice(product);
  return price ? price->Amount : 0;
}

bool CurrencyWrapper::CanAfford(const ProductData* product, int productAmount) const {
  if (!product) Log::Error("Product is null.");
  return product && GetAvailableAmount() >= GetCost(*product) * productAmount;
}

std::string CurrencyWrapper::GetPriceString(const ProductData& product) const {
  // all_of is also true for an empty list, so in a wallet currency a product without prices reads
  // as free.
  if (IsWallet() && std::ranges::all_of(product.Prices, [](const PriceData& price) { return price.Amount == 0; }))
    return Terms::GENERAL_FREE();
  const PriceData* price = FindPrice(product);
  return price ? Culture::Grouped(price->Amount) : "N/A";
}

backend::CommercePersistedData& CurrencyWrapper::GetCommerceData() const {
  return _module.GetCommerceMethods().CommerceData();
}

}  // namespace vexmo::economy
