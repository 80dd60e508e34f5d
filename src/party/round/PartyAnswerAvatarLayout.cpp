#include "party/round/PartyAnswerAvatarLayout.h"

namespace vexmo::party {

const RegisterComponent<PartyAnswerAvatarLayout> partyAnswerAvatarLayout("PartyAnswerAvatarLayout");

void PartyAnswerAvatarLayout::AddMarker(PartyAvatarMarker& marker) {
  marker.Object().SetParent(&Object());
  marker.Transform().SetLocalPosition({});
}

}  // namespace vexmo::party
