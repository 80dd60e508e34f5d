#pragma once

#include <cstdint>

namespace vexmo::ads {

// The player, as the network is told of them.
class VantorUserId {
 public:
  explicit VantorUserId(int64_t userId) : _userId(userId) {}

  int64_t GetUserId() const { return _userId; }

 private:
  int64_t _userId;
};

}  // namespace vexmo::ads
