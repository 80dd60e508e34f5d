#pragma once

#include <cstdint>
#include <functional>
#include <string_view>
#include <type_traits>

namespace vexmo {

// A hash of all that a frame draws, in its order. Values count by their bytes, so they must have no padding.
class FramePrint {
 public:
  template <class... Values>
    requires(std::is_trivially_copyable_v<Values> && ...)
  void Add(const Values&... values) {
    (AddBytes({reinterpret_cast<const char*>(&values), sizeof values}), ...);
  }
  friend bool operator==(const FramePrint&, const FramePrint&) = default;

 private:
  void AddBytes(std::string_view bytes) { _hash = (_hash ^ std::hash<std::string_view>()(bytes)) * 1099511628211u; }

  uint64_t _hash = 0;
};

}  // namespace vexmo
