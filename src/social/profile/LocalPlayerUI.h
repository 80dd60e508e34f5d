/*
 * Shows the local player's name and avatar and takes in news of the account. The handlers for a
 * login and for new cosmetics ignore what they are given and call the plain UpdateUI, while a user
 * update passes its own name and cosmetics on.
 */
#pragma once

#include "account/VexmoUserMethods.h"
#include "engine/canvas/Text.h"
#include "services/bus/Messages.h"
#include "social/avatar/UserAvatar.h"

namespace vexmo::social {

// The local player's name and face, through every change of the account.
class LocalPlayerUI : public Component {
 public:
  void UpdateUI();
  void UpdateUI(const std::string& name, const account::CosmeticsData& cosmetics);
  void UpdateUI(const std::string& name, const account::CosmeticsData& cosmetics, const account::Progress* progress);

  void Awake() override;
  void OnEnable() override { UpdateUI(); }
  void Start() override { UpdateUI(); }

  static constexpr auto Fields() {
    return FieldTable(Field("name", &LocalPlayerUI::_nameText), Field("avatar", &LocalPlayerUI::_avatar),
                      Field("showLevelCounter", &LocalPlayerUI::_showLevelCounter));
  }

 private:
  // Uses the data it was handed instead of asking the account. A missing username becomes an empty
  // text.
  void OnUserUpdated(const account::VexmoUserData& user) {
    UpdateUI(user.Username.value_or(""), user.GetCosmeticsData());
  }
  void OnLoginSuccess(const backend::LoginResult&) { UpdateUI(); }
  void OnCosmeticsUpdated(const services::UserCosmeticsDataUpdatedMessage&) { UpdateUI(); }

  Ref<Text> _nameText;
  Ref<UserAvatar> _avatar;
  bool _showLevelCounter = false;
};

}  // namespace vexmo::social
