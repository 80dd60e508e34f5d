#include "account/LocalPlayer.h"
#include "account/VexmoUserMethods.h"
#include "economy/levels/ProgressionManager.h"
#include "engine/canvas/Text.h"
#include "services/bus/Broadcaster.h"
#include "services/bus/Messages.h"
#include "social/avatar/UserAvatar.h"

namespace vexmo::social {

// The local player's name and face, through every change of the account.
class LocalPlayerUI : public Component {
 public:
  void UpdateUI();
  void UpdateUI(const std::string& name, const account::CosmeticsData& cosmetics);
  void UpdateUI(const std::string& name, const account::CosmeticsData& cosmetics, const account::Progress* progress);

  void Awake() override {
    account::UserData().OnUpdated.Add({this, &LocalPlayerUI::OnUserUpdated});
    account::UserMethods().OnUserUpdated.Add({this, &LocalPlayerUI::OnUserUpdated});
    account::UserMethods().OnLoginSuccess.Add({this, &LocalPlayerUI::OnLoginSuccess});
    services::Broadcaster::Subscribe<services::UserCosmeticsDataUpdatedMessage>().Do(
        {this, &LocalPlayerUI::OnCosmeticsUpdated});
  }

  void OnEnable() override { UpdateUI(); }
  void Start() override { UpdateUI(); }

  static constexpr auto Fields() {
    return FieldTable(Field("name", &LocalPlayerUI::_nameText), Field("avatar", &LocalPlayerUI::_avatar),
                      Field("showLevelCounter", &LocalPlayerUI::_showLevelCounter));
  }

 private:
  void OnUserUpdated(const account::VexmoUserData& user) {
    UpdateUI(user.Username.value_or(""), user.GetCosmeticsData());
  }
  void OnLoginSuccess(const backend::LoginResult&) { UpdateUI(); }
  void OnCosmeticsUpdated(const services::UserCosmeticsDataUpdatedMessage&) { UpdateUI(); }

  Ref<Text> _nameText;
  Ref<UserAvatar> _avatar;
  bool _showLevelCounter = false;
};

const RegisterComponent<LocalPlayerUI> localPlayerUI("LocalPlayerUI");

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
