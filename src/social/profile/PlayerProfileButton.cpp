/*
 * Sets up the header's profile button when it starts: first the tap, then the avatar in its Home
 * state.
 */
#include "social/profile/PlayerProfileButton.h"

namespace vexmo::social {

const RegisterComponent<PlayerProfileButton> playerProfileButton("PlayerProfileButton");

void PlayerProfileButton::Start() {
  SetClickListeners();
  Init();
}

void PlayerProfileButton::SetClickListeners() {
  // Clearing first keeps a second call from adding the handler twice.
  _profileButton->OnClick.Clear();
  _profileButton->OnClick.Add({this, &PlayerProfileButton::OnProfileTapped});
}

void PlayerProfileButton::Init() {
  UpdateAvatar();
  _avatar->SetState(HeaderAvatarState::Home);
}

}  // namespace vexmo::social
