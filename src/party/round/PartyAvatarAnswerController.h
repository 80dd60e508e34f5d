/*
 * Declares the link between opponents, their markers and the layouts of the answer buttons, all
 * found by index.
 */
#pragma once

#include "party/round/PartyAnswerAvatarLayout.h"

namespace vexmo::party {

class PartyEventData;

// Keeps a marker for each opponent of a round.
class PartyAvatarAnswerController : public Component {
 public:
  void InitAvatars(const PartyEventData& event);
  void HideAllMarkers();
  void SetAnswerForOpponent(int opponentIndex, int answerIndex);

  static constexpr auto Fields() {
    using C = PartyAvatarAnswerController;
    return FieldTable(Field("layouts", &C::_avatarAnswerLayouts), Field("marker", &C::_markerTemplate));
  }

 private:
  std::vector<Ref<PartyAnswerAvatarLayout>> _avatarAnswerLayouts;
  Ref<PartyAvatarMarker> _markerTemplate;
  // In the order of the event's opponents. It isn't shrunk, so it may be longer than their list.
  std::vector<Ref<PartyAvatarMarker>> _instantiatedMarkers;
};

}  // namespace vexmo::party
