/*
 * Holds what a card of the friend lists shows, and the component that shows it. A list fills a
 * SmallCellData and hands it over through SetData; when the button is tapped, the list gets the
 * card itself back through Action and can ask it for its User. The data is shared, not copied, but
 * the card's texts are written only in SetData, so a later change to the data needs another
 * SetData to be seen.
 */
#pragma once

#include "duel/invites/Challenge.h"
#include "platform/ScreenReaderElement.h"
#include "shell/home/duels/CardButton.h"

namespace vexmo::social {
class ChatNotificationComponent;
class FriendStatusButton;
class UserAvatar;
}  // namespace vexmo::social

namespace vexmo::shell {

// Declared ahead because the data names the card in its Action, while the card in turn holds the
// data.
class SocialCell;

struct SmallCellData {
  bool IsInvite = false;  // the card that shares an invitation: nothing else counts
  account::VexmoUser OpponentUser;
  std::string HeaderText, InfoText, ButtonText;
  duel::FriendStatus Status = duel::FriendStatus::CanInvite;
  bool IsTheirTurn = false;  // in the running duel
  bool TimerAllowed = false;
  bool ChatNotificationAllowed = false;  // then the badge is left to the list
  bool ReactivationCandidate = false;
  std::string ParentViewName;  // named when the player is challenged from their profile
  // The type is written with its namespace because the member bears the same name.
  vexmo::Action<SocialCell&> Action;
};

// The card of a friend, or the one that invites more of them.
class SocialCell : public Component, public platform::SpokenItem {
 public:
  void SetData(std::shared_ptr<SmallCellData> data);  // none hides the card
  void SetButtonInteractive(bool isInteractive) { _actionButton->Button().SetInteractable(isInteractive); }
  void SetButtonAsInviteSent();
  // Needs data, so it isn't for a card that is hidden; ItemId tests for that before it calls this.
  const account::VexmoUser& User() const { return _data->OpponentUser; }
  // The user's id as text, such as "42" for the user 42, and empty while the card has no data.
  std::string ItemId() const override { return _data ? std::to_string(User().userId) : ""; }

  void Awake() override;

  static constexpr auto Fields() {
    using C = SocialCell;
    // The quoted names needn't match the members: "reconnect" stands for _reconnectSection and
    // "invite" for _inviteTemplate.
    return FieldTable(Field("userContainer", &C::_userContainer), Field("avatar", &C::_avatar),
                      Field("avatarButton", &C::_avatarButton), Field("header", &C::_header), Field("info", &C::_info),
                      Field("actionButton", &C::_actionButton), Field("time", &C::_time),
                      Field("reconnect", &C::_reconnectSection), Field("invite", &C::_inviteTemplate),
                      Field("chatBadge", &C::_chatBadge), Field("friendButton", &C::_friendButton),
                      Field("canInvite", &C::_canInvite), Field("receivedInvite", &C::_receivedInvite),
                      Field("inviteSent", &C::_inviteSent), Field("playing", &C::_playing),
                      Field("theirTurn", &C::_theirTurn));
  }

 private:
  void ShowInvite();
  void ShowFriend();
  void OnButtonClick();
  void OnAvatarClick();
  const CardButtonStyle& ButtonStyle() const;

  Ref<GameObject> _userContainer, _time, _reconnectSection;
  Ref<social::UserAvatar> _avatar;
  Ref<ui::VXButton> _avatarButton, _inviteTemplate;
  Ref<Text> _header, _info;
  Ref<CardButton> _actionButton;
  Ref<social::ChatNotificationComponent> _chatBadge;
  Ref<social::FriendStatusButton> _friendButton;
  // ButtonStyle returns a reference to one of these. A running duel has two looks, _playing for
  // the player's own turn and _theirTurn for the opponent's.
  CardButtonStyle _canInvite, _receivedInvite, _inviteSent, _playing, _theirTurn;

  // Null before the first SetData and while the card is hidden.
  std::shared_ptr<SmallCellData> _data;
  // The copy that ShowInvite makes from _inviteTemplate and ShowFriend destroys again.
  Ref<ui::VXButton> _invite;
};

}  // namespace vexmo::shell
