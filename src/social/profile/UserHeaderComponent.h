/*
 * Declares a header that shows a player and can be reused in several layouts, because the points,
 * the edit button and the editor's view are optional in the view file. Init and SetLocalUser fill
 * all of it, and the small setters change one part afterwards.
 */
#pragma once

#include "engine/canvas/Text.h"
#include "social/avatar/UserAvatar.h"
#include "ui/views/UIViewController.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::social {

// A player's face, name and points.
class UserHeaderComponent : public Component {
 public:
  // Without cosmetics the face stays as it is; without progress it has no level.
  void Init(const account::CosmeticsData* cosmetics, const std::string& username, int rating,
            const account::Progress* progress);
  // Passes no progress, so the local player's face comes without a level here.
  void SetLocalUser();
  void SetUsername(const std::string& username) { _userNameText->Content = username; }
  void ShowUsername(bool isShown) { _userNameText->Object().SetActive(isShown); }
  void PlayAvatarAnimation(AvatarAnimationType type) { _avatar->PlayAnimation(type); }
  // Dereferences without a check, which holds because the avatar is a required field of the view.
  UserAvatar& Avatar() const { return *_avatar; }

  void Awake() override;

  static constexpr auto Fields() {
    using H = UserHeaderComponent;
    return FieldTable(Field("avatar", &H::_avatar), Field("name", &H::_userNameText),
                      Optional("points", &H::_userPointsText), Optional("editProfile", &H::_editProfileButton),
                      Optional("editProfileView", &H::_editProfileTemplate));
  }

 private:
  void EditProfile();

  Ref<UserAvatar> _avatar;
  Ref<Text> _userNameText, _userPointsText;
  // Empty when the view file has no such button, so test it before use, as Awake does.
  Ref<ui::VXButton> _editProfileButton;
  Ref<ui::UIViewController> _editProfileTemplate;
};

}  // namespace vexmo::social
