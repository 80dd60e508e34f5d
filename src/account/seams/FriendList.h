#pragma once

#include <cstdint>

#include "services/seams/Seam.h"

namespace vexmo::account {

// The player's friends, as they were listed last.
class FriendList {
 public:
  virtual ~FriendList() = default;

  virtual bool Contains(int64_t userId) const = 0;
};

}  // namespace vexmo::account
