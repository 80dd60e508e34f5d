#pragma once

#include "engine/core/Promise.h"
#include "platform/Replaceable.h"

namespace vexmo::platform {

// What analytics, crash reports, pushes and links have in common: they need something on the device before they start.
class OutsideServices : public Replaceable<OutsideServices> {
 public:
  static constexpr std::string_view Available = "Available";

  // Answers that status, or the name of what is wrong. A desktop lacks nothing.
  virtual Promise<std::string> CheckAndFixDependencies() = 0;

  static std::unique_ptr<OutsideServices> Make();
};

}  // namespace vexmo::platform
