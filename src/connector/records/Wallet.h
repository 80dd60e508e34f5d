#pragma once

#include "connector/Cacheable.h"

namespace vexmo::connector {

// The balance of one currency.
struct CommerceWallet : CachedResponse {
  int64_t userId = 0;
  int applicationId = 0;
  int currency = 0;
  int64_t amount = 0;
  int64_t autoRefillTimestamp = 0;

  std::string CacheIdentifier() const { return "CommerceWallet_" + std::to_string(currency); }
  std::string ToString() const;

  static constexpr auto Fields() {
    using R = CommerceWallet;
    return ExtendFields<CachedResponse>(Field("userId", &R::userId), Field("applicationId", &R::applicationId),
                                        Field("currency", &R::currency), Field("amount", &R::amount),
                                        Field("autoRefillTimestamp", &R::autoRefillTimestamp));
  }
};

}  // namespace vexmo::connector
