/*
 * Shows the local player's name and avatar, with the level if the view asks for it. UpdateUI reads
 * everything from the account anew, so it can run again at will: when the component is enabled,
 * when it starts and when the view refreshes.
 */
#include "account/LocalPlayer.h"
#include "economy/levels/ProgressionManager.h"
#include "engine/canvas/Text.h"
#include "social/avatar/UserAvatar.h"
#include "ui/views/UIViewController.h"

namespace vexmo::social {

// The local player's name and face.
class LocalPlayerUI : public Component {
 public:
  void UpdateUI();

  void Awake() override { ui::RefreshWithView(*this, {this, &LocalPlayerUI::UpdateUI}); }

  void OnEnable() override { UpdateUI(); }
  void Start() override { UpdateUI(); }

  static constexpr auto Fields() {
    return FieldTable(Field("name", &LocalPlayerUI::_nameText), Field("avatar", &LocalPlayerUI::_avatar),
                      Field("showLevelCounter", &LocalPlayerUI::_showLevelCounter));
  }

 private:
  Ref<Text> _nameText;
  Ref<UserAvatar> _avatar;
  bool _showLevelCounter = false;
};

void LocalPlayerUI::UpdateUI() {
  auto& user = account::UserData();
  // Both the view's flag and the progression manager must allow the level. Otherwise state stays
  // null and the avatar gets no progress.
  const bool showsLevel = _showLevelCounter && economy::ProgressionManager::Instance().IsEnabled();
  const auto state = showsLevel ? user.GetPublicUserState() : nullptr;
  _nameText->Content = user.GetUsername().value_or("");
  _avatar->SetAvatar(user.GetCosmeticsData(), state ? state->Progress.get() : nullptr);
}

const Register<LocalPlayerUI> registered;

}  // namespace vexmo::social
