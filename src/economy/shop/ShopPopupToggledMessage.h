#pragma once

#include "services/bus/Courier.h"

namespace vexmo::economy {

// For a question that waits while the player is in the shop.
struct ShopPopupToggledMessage : services::IBroadcasterMessage {
  bool isShopPopupOpen = false;
};

}  // namespace vexmo::economy
