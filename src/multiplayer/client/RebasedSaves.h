#pragma once

#include "connector/Correction.h"

namespace vexmo::multiplayer {

// Whoever plays an event or a party on two devices has both count: what the server refuses as made from an outdated
// state is done once more on top of the one that it holds. What comes after the end doesn't count, and is told.
class RebasedSaves : public connector::Correction {
 public:
  bool Correct(connector::RawRequest& request, const std::exception_ptr& refusal) override;

 private:
  std::string _overRoomId;  // the last one of which the player was told
};

}  // namespace vexmo::multiplayer
