#include "connector/records/Wallet.h"

namespace vexmo::connector {

std::string CommerceWallet::ToString() const {
  return fmt::format(
      "[CommerceWallet: userId={}, applicationId={}, currency={}, amount={}, autoRefillTimestamp={}, "
      "CacheIdentifier={}]",
      userId, applicationId, currency, amount, autoRefillTimestamp, CacheIdentifier());
}

}  // namespace vexmo::connector
