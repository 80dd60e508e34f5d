#pragma once

#include <optional>

namespace vexmo::ads {

class AdConfig {
 public:
  int CurrentConversionValue();

 private:
  // Empty means not read yet, so a stored 0 isn't read again.
  std::optional<int> _currentConversionValue;
};

}  // namespace vexmo::ads
