#pragma once

#include <string>
#include <string_view>

namespace vexmo {

class Gzip {
 public:
  static std::string Compress(std::string_view data);
  static std::string Decompress(std::string_view data);  // throws std::runtime_error when it is broken or cut off
};

}  // namespace vexmo
