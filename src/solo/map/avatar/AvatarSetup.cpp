/*
 * Joins the avatar's model, controller and view.
 */
#include "solo/map/avatar/AvatarSetup.h"

namespace vexmo::solo {

void AvatarSetup::Setup(Vector2 scale, std::vector<PositionData> playerPosition) {
  Transform().Scale = {scale, 1};
  _userAvatar->SetLocalUserAvatar();
  // Made before the controller, which keeps a reference to it.
  _model.emplace(std::move(playerPosition));
  _view->Init(_controller.emplace(*_model), *_model);
}

const Register<AvatarSetup> registered;

}  // namespace vexmo::solo
