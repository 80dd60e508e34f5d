#pragma once

#include "ui/views/IUnreadDataHandle.h"

namespace vexmo::economy {

// The badge on the shop's tab, while a free ticket waits.
class ShopTabViewUnreadDataHandle : public ui::IUnreadDataHandle {
 public:
  std::string GetUnread() const override;
};

}  // namespace vexmo::economy
