#include "social/profile/LocalPlayerProfileCardButton.h"

#include "account/VexmoUserExtensions.h"
#include "social/profile/ProfilePopup.h"

namespace vexmo::social {

const RegisterComponent<LocalPlayerProfileCardButton> localPlayerProfileCardButton("LocalPlayerProfileCardButton");

void LocalPlayerProfileCardButton::OnProfileTapped() {
  ProfilePopup::Open(ProfileViewModel(account::VexmoUserExtensions::GetLocalUser()));
}

}  // namespace vexmo::social
