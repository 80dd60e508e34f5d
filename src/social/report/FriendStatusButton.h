#pragma once

#include "social/report/UserToggleButton.h"

namespace vexmo::social {

// Adds a friend or removes one: the template "FriendStatusButton", hidden until it has a user.
class FriendStatusButton : public UserToggleButton {
 public:
  void Show();
  bool IsFriend() const;
  void ToggleFriendship() { Toggle(); }
  void UpdateButtonFace() { UpdateButtonFace(IsFriend()); }
  void UpdateButtonFace(bool isFriend);

  static constexpr auto Fields() {
    return ExtendFields<UserToggleButton>(Field("addFriendSprite", &FriendStatusButton::_addFriendSprite),
                                          Field("isFriendSprite", &FriendStatusButton::_isFriendSprite));
  }

 private:
  Promise<account::VexmoUser> SendToggle() override;
  void ShowState() override { UpdateButtonFace(); }
  void OnSettled() override;

  SpriteRef _addFriendSprite, _isFriendSprite;
};

}  // namespace vexmo::social
