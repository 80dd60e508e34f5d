/*
 * Changes the stored balance of a wallet and finds the wallet of a currency in a list.
 */
#include "backend/commerce/WalletPersistedData.h"

namespace vexmo::backend {

connector::CommerceWallet WalletData::ToCommerceWallet() const {
  connector::CommerceWallet wallet;
  wallet.amount = Amount;
  wallet.autoRefillTimestamp = AutoRefillTimestamp;
  wallet.currency = Currency;
  return wallet;
}

// Only the amount changes; the refill timestamp and the currency stay.
void WalletPersistedData::SetAmount(int64_t amount) {
  UpdateData([&](WalletData& data) { data.Amount = amount; });
}

void WalletPersistedData::Set(const connector::CommerceWallet& commerceWallet) {
  // The values follow the order of WalletData's members. The currency id that GetWallet searches
  // by isn't touched.
  Set(WalletData{commerceWallet.amount, commerceWallet.autoRefillTimestamp, commerceWallet.currency});
}

// The first match wins, and null means that no wallet has this currency. The list must hold no
// empty references.
WalletPersistedData* GetWallet(const Wallets& wallets, CurrencyId currencyId) {
  for (const auto& wallet : wallets)
    if (wallet->GetCurrencyId() == currencyId) return wallet.Get();
  return nullptr;
}

std::vector<int> ToIntList(const std::vector<CurrencyId>& currencyIds) {
  std::vector<int> numbers;
  for (const CurrencyId currencyId : currencyIds) numbers.push_back(int(currencyId));
  return numbers;
}

const Register<WalletPersistedData> registered;

}  // namespace vexmo::backend
