#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "social/avatar/UserAvatar.h"

namespace vexmo::party {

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

}  // namespace vexmo::party
