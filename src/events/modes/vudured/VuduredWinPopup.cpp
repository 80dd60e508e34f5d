/*
 * Fills the win popup from its model and the local user: avatar, name, the score with its target,
 * and the callback to continue with.
 */
#include "events/modes/vudured/VuduredWinPopup.h"

#include "account/VexmoUserExtensions.h"
#include "engine/objects/ComponentClass.h"

namespace vexmo::events {

void VuduredWinPopup::SetModel(const ui::ViewModelRef& viewModel) {
  const auto model = std::dynamic_pointer_cast<VuduredWinPopupModel>(viewModel);
  if (!model) return;
  _continueCallback = model->ContinueCallback;
  account::VexmoUser player = account::VexmoUserExtensions::GetLocalUser();
  _avatar->SetAvatar(player.GetCosmeticsData());
  // The name is optional; a player without one gets an empty label.
  _username->Content = player.username.value_or("");
  ShowScore("", model->Score, model->TargetScore);
  // Comes after SetAvatar, so that the animation plays on the player's own look.
  CallAfter(0.5, [this] { _avatar->PlayAnimation(social::AvatarAnimationType::Win); });
}

const Register<VuduredWinPopup> registered;

}  // namespace vexmo::events
