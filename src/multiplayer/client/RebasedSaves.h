#pragma once

#include "connector/Correction.h"

namespace vexmo::multiplayer {

// Whoever plays an event or a party on two devices has both count: what the server refuses as made from an outdated
// state is done once more on top of the one that it holds.
class RebasedSaves : public connector::Correction {
 public:
  bool Correct(connector::RawRequest& request, const std::exception_ptr& refusal) override;
};

}  // namespace vexmo::multiplayer
