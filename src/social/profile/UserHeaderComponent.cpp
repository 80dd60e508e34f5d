/*
 * Fills in a player's avatar, name and points, either from given values or from the local user,
 * and opens the profile editor on a click.
 */
#include "social/profile/UserHeaderComponent.h"

#include "account/VexmoUserExtensions.h"
#include "engine/core/Culture.h"
#include "ui/system/UISystem.h"

namespace vexmo::social {

void UserHeaderComponent::Awake() {
  if (_editProfileButton) _editProfileButton->OnClick.Add({this, &UserHeaderComponent::EditProfile});
}

void UserHeaderComponent::Init(const account::CosmeticsData* cosmetics, const std::string& username, int rating,
                               const account::Progress* progress) {
  if (cosmetics) _avatar->SetAvatar(*cosmetics, progress);
  SetUsername(username);
  // A rating of -1 empties the text, while 0 counts as known and is shown.
  if (_userPointsText) _userPointsText->Content = rating < 0 ? "" : Culture::Grouped(rating);  // not known yet
}

void UserHeaderComponent::SetLocalUser() {
  // Init receives a pointer to the cosmetics, so the user is kept in a local variable until that
  // call is over.
  account::VexmoUser user = account::VexmoUserExtensions::GetLocalUser();
  Init(&user.GetCosmeticsData(), user.username.value_or(""), user.rating, nullptr);
}

void UserHeaderComponent::EditProfile() {
  if (_editProfileTemplate) ui::UISystem::Instance()->ShowFullScreen(_editProfileTemplate);
}

const Register<UserHeaderComponent> registered;

}  // namespace vexmo::social
