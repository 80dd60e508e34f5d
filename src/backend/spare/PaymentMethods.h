#pragma once

#include "backend/VantorMethods.h"
#include "connector/records/Purchases.h"

namespace vexmo::backend {

struct PayoutResponse {
  std::string TransactionId;
  std::string EndUserUrl;  // where the player goes on
  std::string Result;
};

// Pays out real money that a player has won.
class PaymentMethods : public VantorMethods {
 public:
  Promise<PayoutResponse> RequestStartFullPayout(const std::string& firstName, const std::string& lastName,
                                                 const std::string& vxCountry, const std::string& urlScheme);
};

}  // namespace vexmo::backend
