#include "social/spare/BlockUserButton.h"

#include "social/friends/VexmoFriendMethods.h"

namespace vexmo::social {

void BlockUserButton::Show() {
  _image->SetEnabled(VexmoFriendMethods::Instance().IsInitialized());
  FadeTo(_user ? 1 : 0);
}

void BlockUserButton::FadeTo(float alpha) { Tween::Alpha(*_image, alpha, 0.3).Ease(Ease::InOutCubic); }

bool BlockUserButton::IsBlocked() const { return !_user || VexmoFriendMethods::Instance().UserIsBlocked(*_user); }

Promise<VexmoUser> BlockUserButton::SendToggle() {
  Tween::PunchScale(_image->Object(), 0.15f, 1, {.vibrato = 5, .elasticity = 1});
  auto& friends = VexmoFriendMethods::Instance();
  return IsBlocked() ? friends.UnblockUser(*_user) : friends.BlockUser(*_user);
}

const Register<BlockUserButton> registered;

}  // namespace vexmo::social
