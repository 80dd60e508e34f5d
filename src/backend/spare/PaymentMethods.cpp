/*
 * Starts a full payout with the given name, vxCountry and URL scheme, and reduces the answer to a
 * PayoutResponse.
 */
#include "backend/spare/PaymentMethods.h"

namespace vexmo::backend {

Promise<PayoutResponse> PaymentMethods::RequestStartFullPayout(const std::string& firstName,
                                                               const std::string& lastName,
                                                               const std::string& vxCountry,
                                                               const std::string& urlScheme) {
  // The connector:: is needed, since the plain name means this method here.
  connector::RequestStartFullPayout request;
  request.firstName = firstName;
  request.lastName = lastName;
  request.vxCountry = vxCountry;
  request.urlScheme = urlScheme;
  return Send(request).Then([](const connector::StartPayoutResponse& answer) {
    // Filled by position, in the order of PayoutResponse's fields. Result is passed on unread, so
    // the caller has to look at it.
    return PayoutResponse{answer.transactionId, answer.endUserUrl, answer.result};
  });
}

const Register<PaymentMethods> registered;

}  // namespace vexmo::backend
