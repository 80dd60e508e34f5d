#pragma once

#include <map>
#include <string>

namespace vexmo::tracking::typed {

class TrackingVersion {
 public:
  // From an event's name to the version of its definition. Read on first use; empty when it can't be.
  static const std::map<std::string, std::string>& TrackingVersionsDict();
};

}  // namespace vexmo::tracking::typed
