#pragma once

#include <span>
#include <string_view>

#include "backend/VantorConfig.h"
#include "services/bus/CurrencyType.h"

namespace vexmo::economy {

// One of the player's currencies, as server and shop know it.
struct Currency {
  services::CurrencyType Type;
  backend::CurrencyId Id;                       // of its wallet
  std::string_view SpendProduct, GrantProduct;  // which the server sells to change the balance
  bool TellsReason;                             // with them
  std::string_view ShopSection;                 // none: it isn't for sale

  static std::span<const Currency> All();
  static const Currency* Find(services::CurrencyType type);  // none for a type without a wallet
  static const Currency* Find(backend::CurrencyId id);
};

}  // namespace vexmo::economy
