#pragma once

#include <string>

#include "engine/core/Event.h"
#include "platform/Replaceable.h"

namespace vexmo::platform {

// Links that open the game at a place. On a desktop they come with the option --link, and while it runs as the file
// "device/link" in the folder of its data.
class AppLinks : public Replaceable<AppLinks> {
 public:
  Event<const std::string&> Activated;  // that of the start comes before the first frame

  virtual void Open(const std::string& link) = 0;

  static std::unique_ptr<AppLinks> Make();
};

}  // namespace vexmo::platform
