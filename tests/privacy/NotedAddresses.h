/*
 * Notes the addresses to be opened, in order, and reports success without starting a browser.
 */
#pragma once

#include <vector>

#include "platform/AddressOpener.h"

namespace vexmo::privacy {

class NotedAddresses : public platform::AddressOpener {
 public:
  std::vector<std::string> Opened;

 protected:
  bool OpenAllowed(const std::string& address) override {
    Opened.push_back(address);
    return true;
  }
};

}  // namespace vexmo::privacy
