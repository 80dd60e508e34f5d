#pragma once

#include "party/round/PartyAvatarMarker.h"

namespace vexmo::party {

// Where the markers of one answer button stack up, by the layout group beside it.
class PartyAnswerAvatarLayout : public Component {
 public:
  void AddMarker(PartyAvatarMarker& marker);
};

}  // namespace vexmo::party
