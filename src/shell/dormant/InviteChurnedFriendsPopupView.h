/*
 * The popup that suggests one friend, and the model that brings the friend to it. Awake connects
 * the buttons, and SetModel supplies what they act on.
 */
#pragma once

#include "account/VexmoUser.h"
#include "engine/canvas/Text.h"
#include "social/avatar/UserAvatar.h"
#include "ui/views/UIViewController.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::shell {

struct InviteChurnedFriendsPopupModel : ui::IViewModel {
  account::VexmoUser Player;
};

class InviteChurnedFriendsPopupView : public ui::UIViewController {
 public:
  void SetModel(const ui::ViewModelRef& viewModel) override;
  // Overridden so that a way out through here without an invitation is recorded before the base
  // class closes the view.
  void Navigateback(bool triggeredByAndroidBack = false) override;
  void Awake() override;

  static constexpr auto Fields() {
    using V = InviteChurnedFriendsPopupView;
    // Adds to the base class's fields instead of replacing them.
    return ExtendFields<UIViewController>(Field("close", &V::_closeButton), Field("invite", &V::_inviteButton),
                                          Field("avatar", &V::_avatar), Field("name", &V::_name),
                                          Field("info", &V::_infoText));
  }

 private:
  void OnInvite();
  void OnClose();

  Ref<ui::VXButton> _closeButton, _inviteButton;
  Ref<social::UserAvatar> _avatar;
  Ref<Text> _name, _infoText;
  std::shared_ptr<InviteChurnedFriendsPopupModel> _model;  // none once the player has answered
};

}  // namespace vexmo::shell
