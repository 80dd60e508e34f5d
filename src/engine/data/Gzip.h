#pragma once

#include <string>
#include <string_view>

namespace vexmo {

class Gzip {
 public:
  static constexpr size_t Largest = 32 << 20;

  static std::string Compress(std::string_view data);
  // Throws std::runtime_error when it is broken, cut off, or unpacks to more than `largest` bytes.
  static std::string Decompress(std::string_view data, size_t largest = Largest);
};

}  // namespace vexmo
