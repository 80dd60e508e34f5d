#pragma once

#include <string>

namespace vexmo::party {

class PartyEventData;

// Whether a round can be started now: online, and before the party's end. If not, the player is told why.
bool MayEnter(const PartyEventData* event, const std::string& tappedElement);

}  // namespace vexmo::party
