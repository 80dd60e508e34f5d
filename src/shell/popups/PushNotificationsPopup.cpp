/*
 * Puts the question about pushes and keeps the outcome in the player's settings: showing it marks
 * it as viewed, and Confirm also turns pushes on.
 */
#include "shell/popups/PushNotificationsPopup.h"

#include "account/LocalPlayer.h"
#include "shell/push/PushMessagingModule.h"

namespace vexmo::shell {

// Asked once, whatever the answer.
void PushNotificationsPopup::SetModel(const ui::ViewModelRef& viewModel) {
  Present<PushNotificationsViewModel>(viewModel);
  auto& state = account::PrivateState();
  state.Settings().pushNotificationsPopupViewed = true;
  state.Save(false);
}

void PushNotificationsPopup::Confirm() {
  PushMessagingModule::AskForPushPermission();
  auto& state = account::PrivateState();
  state.Settings().pushNotificationsEnabled = true;
  state.Save(false);
  // Last, because it runs the caller's callback and leaves the popup.
  TextPopup::Confirm();
}

const Register<PushNotificationsPopup> registered;

}  // namespace vexmo::shell
