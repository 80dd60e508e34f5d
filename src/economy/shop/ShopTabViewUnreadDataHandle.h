#pragma once

#include "ui/views/IUnreadDataHandle.h"

namespace vexmo::economy {

// The badge on the shop's tab, while a free ticket waits.
class ShopTabViewUnreadDataHandle : public ui::IUnreadDataHandle {
 public:
  ShopTabViewUnreadDataHandle();

  std::string GetUnread() const override;
  void Dispose() override;

 private:
  void UpdateBadge() { OnUpdated(); }
  void OnVideoReward(const std::string&) { UpdateBadge(); }
};

}  // namespace vexmo::economy
