/*
 * Moves a marker under this object and zeroes its local position, dropping its old placement.
 */
#include "party/round/PartyAnswerAvatarLayout.h"

namespace vexmo::party {

void PartyAnswerAvatarLayout::AddMarker(PartyAvatarMarker& marker) {
  marker.Object().SetParent(&Object());
  marker.Transform().SetLocalPosition({});
}

const Register<PartyAnswerAvatarLayout> registered;

}  // namespace vexmo::party
