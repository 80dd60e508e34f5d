#pragma once

#include <string>

#include "engine/core/Event.h"
#include "platform/Replaceable.h"

namespace vexmo::platform {

// Links that open the game at a place. On a desktop they come with the option --link, and while it runs as the file
// "device/link" in the folder of its data.
class AppLinks : public Replaceable<AppLinks> {
 public:
  virtual std::string LaunchLink() = 0;  // that the game was started with, told once; empty for none
  Event<const std::string&> Activated;   // while it runs

  virtual void Open(const std::string& link) = 0;  // the program hands its argument over before the first frame

  static std::unique_ptr<AppLinks> Make();
};

}  // namespace vexmo::platform
