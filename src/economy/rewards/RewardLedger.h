#pragma once

#include <map>
#include <set>

#include "backend/PersistedData.h"
#include "backend/VantorMethods.h"
#include "backend/commerce/ProductData.h"
#include "services/bus/CurrencyType.h"

namespace vexmo::economy {

// A reward that is the player's, but that the server hasn't confirmed.
struct Debt {
  std::string Id;  // that of its request too, so the server pays it once however often it is sent
  services::CurrencyType Currency = services::CurrencyType::Undefined;
  std::string Product;  // in place of a currency
  int Amount = 0;
  std::string Reason;
  int64_t UserId = 0;
  int Refusals = 0;
  std::string PaymentId;  // of what it gives back, which is owed only if the server has taken that

  static constexpr auto Fields() {
    return FieldTable(Field("id", &Debt::Id), Field("currency", &Debt::Currency), Field("product", &Debt::Product),
                      Field("amount", &Debt::Amount), Field("reason", &Debt::Reason), Field("userId", &Debt::UserId),
                      Field("refusals", &Debt::Refusals), Field("payment", &Debt::PaymentId));
  }
};

// It outlasts a logout: a debt waits for its player.
class DebtsPersistedData : public backend::PersistedData<std::vector<Debt>> {};

// Keeps every grant on the device until the server has it. What an earlier run left, or the server refused, is sent
// again at the next login.
class RewardLedger : public backend::VantorMethods {
 public:
  static constexpr int MostRefusals = 5;

  static RewardLedger& Instance();

  // Written in one go. They wait for Settle while their holder lives, and are settled without it when it is gone.
  // An id that is known changes nothing but the holder.
  void Owe(std::vector<Debt> debts, const Owner* holder = nullptr);
  void Forgive(const std::string& id);  // it isn't owed any more
  bool IsWaiting(const std::string& id) const;
  Promise<backend::ProductData> Settle(const std::string& id);

  void Init(const backend::VantorMethodsParams& params) override;
  void Update() override;
  void OnLogout(bool clearPersistence) override;

  static constexpr auto Fields() { return FieldTable(Field("debts", &RewardLedger::_debts)); }

 private:
  std::optional<Debt> Find(const std::string& id) const;
  void SettleQuietly(const std::string& id);
  void SettleLeftovers();
  void Close(const Debt& debt, bool isPaid);

  Ref<DebtsPersistedData> _debts;
  std::map<std::string, Ref<const Owner>> _holders;
  std::set<std::string> _sent;  // under way or paid, since the login
  bool _hasSettledLeftovers = false;
};

}  // namespace vexmo::economy
