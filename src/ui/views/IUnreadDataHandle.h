#pragma once

#include <memory>
#include <string>

#include "engine/core/Event.h"

namespace vexmo::ui {

// Where the badge on a page's button gets its text.
class IUnreadDataHandle : public Owner {
 public:
  Event<> OnUpdated;

  virtual std::string GetUnread() const = 0;  // empty: nothing unread
  virtual void Dispose() {}
};

class NullDataHandle : public IUnreadDataHandle {
 public:
  std::string GetUnread() const override { return {}; }
};

}  // namespace vexmo::ui
