#include "social/profile/LocalPlayerUI.h"

#include "account/LocalPlayer.h"
#include "economy/levels/ProgressionManager.h"
#include "services/bus/Broadcaster.h"

namespace vexmo::social {

const RegisterComponent<LocalPlayerUI> localPlayerUI("LocalPlayerUI");

void LocalPlayerUI::Awake() {
  account::UserData().OnUpdated.Add({this, &LocalPlayerUI::OnUserUpdated});
  account::UserMethods().OnUserUpdated.Add({this, &LocalPlayerUI::OnUserUpdated});
  account::UserMethods().OnLoginSuccess.Add({this, &LocalPlayerUI::OnLoginSuccess});
  services::Broadcaster::Subscribe<services::UserCosmeticsDataUpdatedMessage>().Do(
      {this, &LocalPlayerUI::OnCosmeticsUpdated});
}

void LocalPlayerUI::UpdateUI() {
  auto& user = account::UserData();
  UpdateUI(user.GetUsername().value_or(""), user.GetCosmeticsData());
}

void LocalPlayerUI::UpdateUI(const std::string& name, const account::CosmeticsData& cosmetics) {
  const bool showsLevel = _showLevelCounter && economy::ProgressionManager::Instance().IsEnabled();
  const auto state = showsLevel ? account::UserData().GetPublicUserState() : nullptr;
  UpdateUI(name, cosmetics, state ? state->Progress.get() : nullptr);
}

void LocalPlayerUI::UpdateUI(const std::string& name, const account::CosmeticsData& cosmetics,
                             const account::Progress* progress) {
  _nameText->Content = name;
  _avatar->SetAvatar(cosmetics, progress);
}

}  // namespace vexmo::social
