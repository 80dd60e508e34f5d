#include "connector/records/Purchases.h"
#include "server/core/Handlers.h"

namespace vexmo::server {
namespace {

using namespace connector;

// This server handles no real money: its rates are a fixed table, and it pays nothing out.
const Area payments([](Handlers& handlers) {
  const auto perDollar = handlers.DataFile<std::map<std::string, float>>("exchangeRates.json");

  handlers.Answer<RequestExchangeRate>([perDollar](const RequestExchangeRate& request, Call&) {
    const auto found = perDollar.find(request.purchaseCurrency);
    if (found == perDollar.end())
      throw ServerError(ServerError::EntityNotFound, "there is no rate for " + request.purchaseCurrency);
    ExchangeRate answer;
    answer.rate = found->second;
    return answer;
  });
  handlers.Answer<RequestStartFullPayout>([](const RequestStartFullPayout&, Call&) -> StartPayoutResponse {
    throw ServerError("nothing to pay out", "no real money is won on this server");
  });
});

}  // namespace
}  // namespace vexmo::server
