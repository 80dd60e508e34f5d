/*
 * Stores one balance for each wallet object, and a Wallets list gathers those of several
 * currencies. A wallet is found by its own currency id, which is a field of the object and not
 * part of the balance that the server's records replace.
 */
#pragma once

#include "backend/PersistedData.h"
#include "backend/VantorConfig.h"
#include "connector/records/Wallet.h"

namespace vexmo::backend {

struct WalletData {
  int64_t Amount = 0;
  int64_t AutoRefillTimestamp = 0;
  // The number from the server's record; lookups don't use it.
  int Currency = 0;

  connector::CommerceWallet ToCommerceWallet() const;

  static constexpr auto Fields() {
    return FieldTable(Field("_amount", &WalletData::Amount),
                      Field("_autoRefillTimestamp", &WalletData::AutoRefillTimestamp),
                      Field("_currency", &WalletData::Currency));
  }
};

// The balance of one currency on this device: what the server last said, and what the game did since then.
class WalletPersistedData : public VantorPersistedData<WalletData> {
 public:
  CurrencyId GetCurrencyId() const { return _currencyId; }
  void SetCurrencyId(CurrencyId currencyId) { _currencyId = currencyId; }

  int64_t GetAmount() { return GetOrCreateNew()->Amount; }
  void SetAmount(int64_t amount);
  // Reads the stored amount and writes the sum back: 100 and 20 give 120.
  void AddAmount(int64_t amount) { SetAmount(GetAmount() + amount); }
  // There is no floor at zero: 10 less 30 stores -20.
  void SubtractAmount(int64_t amount) { SetAmount(GetAmount() - amount); }

  using VantorPersistedData::Set;
  void Set(const connector::CommerceWallet& commerceWallet);

  static constexpr auto Fields() {
    // Adds the currency id to the fields that the base class already has.
    return ExtendFields<VantorPersistedData>(Field("currencyId", &WalletPersistedData::_currencyId));
  }

 private:
  CurrencyId _currencyId{};
};

using Wallets = std::vector<Ref<WalletPersistedData>>;

// The pointer is borrowed from the list, which keeps its reference.
WalletPersistedData* GetWallet(const Wallets& wallets, CurrencyId currencyId);
std::vector<int> ToIntList(const std::vector<CurrencyId>& currencyIds);

}  // namespace vexmo::backend
