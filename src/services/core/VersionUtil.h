#pragma once

#include <string_view>

namespace vexmo::services {

class VersionUtil {
 public:
  // Whether this app is at least that version, whose revision doesn't count. Throws std::invalid_argument unless it
  // has three or four parts.
  static bool IsValidVersion(std::string_view minVersion);
};

}  // namespace vexmo::services
