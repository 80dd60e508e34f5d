#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "social/avatar/UserAvatar.h"

namespace vexmo::party {

class PartyEventData;

// An opponent's face on an answer button: the template "PartyAvatarMarker".
class PartyAvatarMarker : public Component {
 public:
  void SetAvatar(const account::CosmeticsData& cosmetics) { _userAvatar->SetAvatar(cosmetics); }
  void DisableAndKill();
  void EnableAndAnimateIn(int answerIndex);  // from the nearer edge of the screen

  static constexpr auto Fields() {
    return FieldTable(Field("avatar", &PartyAvatarMarker::_userAvatar),
                      Field("group", &PartyAvatarMarker::_canvasGroup));
  }

 private:
  Ref<social::UserAvatar> _userAvatar;
  Ref<CanvasGroup> _canvasGroup;
};

// Where the markers of one answer button stack up, by the layout group beside it.
class PartyAnswerAvatarLayout : public Component {
 public:
  void AddMarker(PartyAvatarMarker& marker);
};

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
  std::vector<Ref<PartyAvatarMarker>> _instantiatedMarkers;
};

}  // namespace vexmo::party
