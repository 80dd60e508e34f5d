#pragma once

#include <string>

#include "engine/core/Event.h"
#include "platform/Replaceable.h"

namespace vexmo::platform {

// Hands an address to the program that the player uses for it.
class AddressOpener : public Replaceable<AddressOpener> {
 public:
  // False when nothing was opened. Addresses come from servers and other players, so only the web and mail are open
  // to them.
  bool Open(const std::string& address);
  // Later, when it turns out that the player has no program for it: with what another device could be given.
  Event<const std::string&> OnNoProgram;

  static std::unique_ptr<AddressOpener> Make();

 protected:
  virtual bool OpenAllowed(const std::string& address) = 0;
};

}  // namespace vexmo::platform
