#pragma once

#include <string>

#include "services/seams/Seam.h"

namespace vexmo::ui {

enum class BackendEnvironment { Staging, Beta, Production };

// What the game server knows this client as.
class BackendInfo {
 public:
  virtual ~BackendInfo() = default;
  virtual std::string ClientVersion() const = 0;
  virtual BackendEnvironment Environment() const = 0;
};

}  // namespace vexmo::ui
