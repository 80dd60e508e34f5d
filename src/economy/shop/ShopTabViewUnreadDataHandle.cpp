#include "economy/shop/ShopTabViewUnreadDataHandle.h"

#include "ads/handlers/RewardedVideoUnitHandler.h"
#include "economy/shop/FreeTicket.h"

namespace vexmo::economy {

ShopTabViewUnreadDataHandle::ShopTabViewUnreadDataHandle() {
  FreeTicket::Videos().OnReady.Add({this, &ShopTabViewUnreadDataHandle::UpdateBadge});
  FreeTicket::Videos().OnVideoReward.Add({this, &ShopTabViewUnreadDataHandle::OnVideoReward});
  FreeTicket::Instance().OnChanged.Add({this, &ShopTabViewUnreadDataHandle::UpdateBadge});
}

std::string ShopTabViewUnreadDataHandle::GetUnread() const { return FreeTicket::CanBeCollected() ? "!" : ""; }

void ShopTabViewUnreadDataHandle::Dispose() {
  FreeTicket::Videos().OnReady.Remove({this, &ShopTabViewUnreadDataHandle::UpdateBadge});
  FreeTicket::Videos().OnVideoReward.Remove({this, &ShopTabViewUnreadDataHandle::OnVideoReward});
  FreeTicket::Instance().OnChanged.Remove({this, &ShopTabViewUnreadDataHandle::UpdateBadge});
}

}  // namespace vexmo::economy
