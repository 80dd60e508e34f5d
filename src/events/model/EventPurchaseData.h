#pragma once

#include "tracking/EventPurchaseType.h"

namespace vexmo::events {

// How paying for an entry or a continue went.
struct EventPurchaseData {
  bool Result = false;
  tracking::EventPurchaseType EventPurchaseType = tracking::EventPurchaseType::None;
  int Cost = 0;  // energy or coins; 1 for a video
};

}  // namespace vexmo::events
