#pragma once

#include <memory>
#include <string>

#include "engine/core/Owner.h"

namespace vexmo::ui {

// Where the badge on a page's button gets its text, with each OnRefresh.
class IUnreadDataHandle : public Owner {
 public:
  virtual std::string GetUnread() const = 0;  // empty: nothing unread
};

class NullDataHandle : public IUnreadDataHandle {
 public:
  std::string GetUnread() const override { return {}; }
};

}  // namespace vexmo::ui
