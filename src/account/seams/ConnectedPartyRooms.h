#pragma once

#include <string>
#include <vector>

#include "services/seams/Seam.h"

namespace vexmo::account {

// The party rooms that the player is in, as the party mode knows them.
class ConnectedPartyRooms {
 public:
  virtual ~ConnectedPartyRooms() = default;

  virtual std::vector<std::string> Ids() const = 0;
};

}  // namespace vexmo::account
