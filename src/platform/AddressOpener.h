#pragma once

#include <string>

#include "platform/Replaceable.h"

namespace vexmo::platform {

// Hands an address to the program that the player uses for it.
class AddressOpener : public Replaceable<AddressOpener> {
 public:
  // False when nothing was opened. Addresses come from servers and other players, so only the web and mail are open
  // to them.
  bool Open(const std::string& address);

  static std::unique_ptr<AddressOpener> Make();

 protected:
  virtual bool OpenAllowed(const std::string& address) = 0;
};

}  // namespace vexmo::platform
