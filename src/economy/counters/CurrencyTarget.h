#pragma once

#include "economy/counters/CurrencyCounter.h"

namespace vexmo::economy {

// A coin and a ticket counter that rewards fly to for a while.
class CurrencyTarget : public CurrencyCounters {
 public:
  void TryUpdateCounter();
  void RegisterTarget();
  void UnregisterTarget();
};

}  // namespace vexmo::economy
