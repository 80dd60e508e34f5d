#pragma once

#include <string>

#include "engine/core/Function.h"

namespace vexmo::party {

class PartyEventData;

// Whether a round can be started now: online, and before the party's end. If not, the player is told why.
bool MayEnter(const PartyEventData* event, const std::string& tappedElement);

// Until then nobody may enter: the closing popup uncovers other entry buttons.
void StartPaidRoundAfter(double seconds, Action<> start);
bool IsPaidRoundStarting();

}  // namespace vexmo::party
