#pragma once

#include <string>

#include "platform/Replaceable.h"

namespace vexmo::platform {

// The apps that are installed beside the game, by their ids. A desktop has none.
class OtherApps : public Replaceable<OtherApps> {
 public:
  virtual bool CanOpenApplication(const std::string& appId) = 0;
  virtual void OpenApplication(const std::string& appId) = 0;

  static std::unique_ptr<OtherApps> Make();
};

}  // namespace vexmo::platform
