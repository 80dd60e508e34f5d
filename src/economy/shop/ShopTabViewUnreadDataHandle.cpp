/*
 * Marks the shop's tab with "!" exactly while FreeTicket::CanBeCollected holds.
 */
#include "economy/shop/ShopTabViewUnreadDataHandle.h"

#include "economy/shop/FreeTicket.h"

namespace vexmo::economy {

std::string ShopTabViewUnreadDataHandle::GetUnread() const { return FreeTicket::CanBeCollected() ? "!" : ""; }

}  // namespace vexmo::economy
