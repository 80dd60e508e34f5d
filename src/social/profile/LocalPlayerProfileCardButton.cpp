/*
 * Opens the profile popup on a tap, with a model built from the local user as it is at that
 * moment.
 */
#include "social/profile/LocalPlayerProfileCardButton.h"

#include "account/VexmoUserExtensions.h"
#include "social/profile/ProfilePopup.h"

namespace vexmo::social {

void LocalPlayerProfileCardButton::OnProfileTapped() {
  ProfilePopup::Open(ProfileViewModel(account::VexmoUserExtensions::GetLocalUser()));
}

const Register<LocalPlayerProfileCardButton> registered;

}  // namespace vexmo::social
