#pragma once

#include "social/avatar/UserAvatar.h"
#include "solo/map/avatar/AvatarView.h"

namespace vexmo::solo {

// Puts the player on a map, anew for each chapter.
class AvatarSetup : public Component {
 public:
  void Setup(Vector2 scale, std::vector<PositionData> playerPosition);
  void StopWalk() { _view->StopWalk(); }

  static constexpr auto Fields() {
    return FieldTable(Field("avatar", &AvatarSetup::_userAvatar), Field("view", &AvatarSetup::_view));
  }

 private:
  Ref<social::UserAvatar> _userAvatar;
  Ref<AvatarView> _view;
  std::optional<AvatarModel> _model;
  std::optional<AvatarController> _controller;
};

}  // namespace vexmo::solo
