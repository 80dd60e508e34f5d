/*
 * Passes each call on to both the coin and the ticket counter: to refresh their figures, to make
 * them the latest targets, or to take them off the manager's targets again.
 */
#include "economy/counters/CurrencyTarget.h"

#include "economy/currency/CurrencyManager.h"

namespace vexmo::economy {

void CurrencyTarget::TryUpdateCounter() {
  for (const auto& counter : {CoinCounter, TicketCounter}) counter->TryUpdateCounter();
}

void CurrencyTarget::RegisterTarget() {
  for (const auto& counter : {CoinCounter, TicketCounter}) counter->RegisterTargetAsLatest();
}

void CurrencyTarget::UnregisterTarget() {
  for (const auto& counter : {CoinCounter, TicketCounter}) CurrencyManager::Instance()->UnregisterAsTarget(*counter);
}

const Register<CurrencyTarget> registered;

}  // namespace vexmo::economy
