/*
 * Shows one SmallCellData at a time and passes the taps on. SetData stores the data and picks one
 * of two faces: ShowInvite adds a button that shares an invitation, ShowFriend removes that button
 * and fills in the friend. The tap handlers read the stored data again, so what they do follows
 * the last SetData. The action button runs the Action that the list has put into the data, while
 * the avatar opens the profile.
 */
#include "shell/newgame/friends/SocialCell.h"

#include "engine/objects/Template.h"
#include "platform/ScreenReader.h"
#include "social/avatar/UserAvatar.h"
#include "social/chat/ChatNotificationComponent.h"
#include "social/invites/ShareInvite.h"
#include "social/profile/ProfilePopup.h"
#include "social/report/FriendStatusButton.h"
#include "ui/system/UISystem.h"

namespace vexmo::shell {

void SocialCell::Awake() {
  _actionButton->Button().OnClick.Add({this, &SocialCell::OnButtonClick});
  _avatarButton->OnClick.Add({this, &SocialCell::OnAvatarClick});
}

void SocialCell::SetData(std::shared_ptr<SmallCellData> data) {
  _data = std::move(data);
  // A row passes null for the places it can't fill. The card must then be left before anything
  // below reads the data.
  Object().SetActive(bool(_data));
  if (!_data) return;
  _userContainer->SetActive(!_data->IsInvite);
  if (_data->IsInvite)
    ShowInvite();
  else
    ShowFriend();
}

void SocialCell::ShowInvite() {
  // The card may be given the invitation twice in a row; the button from the first time is kept,
  // so there is no second copy with a second handler.
  if (_invite) return;
  _invite = Instantiate(*_inviteTemplate, &Object());
  _invite->OnClick.Add({this, [] { social::ShareInvite(); }});
}

void SocialCell::ShowFriend() {
  // The card may have shown the invitation before, and that button would otherwise stay beside the
  // friend.
  if (_invite) _invite->Object().DestroyAtOnce();
  _reconnectSection->SetActive(_data->ReactivationCandidate);
  _header->Content = _data->HeaderText;
  _info->Content = _data->InfoText;
  _avatar->SetAvatar(_data->OpponentUser.GetCosmeticsData());
  _time->SetActive(_data->TimerAllowed);
  _actionButton->Object().SetActive(_data->Status != duel::FriendStatus::CantSendInvite);
  _actionButton->Show(_data->ButtonText, ButtonStyle());
  // SetButtonAsInviteSent may have switched the button off for the friend shown before.
  SetButtonInteractive(true);
  if (!_data->ChatNotificationAllowed) _chatBadge->Init(0, false);
  // Sighted players find it on the player's card.
  _friendButton->SetUser(platform::ScreenReader::Get().IsEnabled() ? std::optional(_data->OpponentUser) : std::nullopt);
}

const CardButtonStyle& SocialCell::ButtonStyle() const {
  switch (_data->Status) {
    case duel::FriendStatus::ReceivedInvite:
      return _receivedInvite;
    case duel::FriendStatus::SentInvite:
      return _inviteSent;
    case duel::FriendStatus::Playing:
      return _data->IsTheirTurn ? _theirTurn : _playing;
    case duel::FriendStatus::CanInvite:
    // ShowFriend hides the button for this status, so the look returned for it isn't seen.
    case duel::FriendStatus::CantSendInvite:
      break;
  }
  return _canInvite;
}

// Changes the button alone: the status in the data stays, and the next SetData brings back the
// look that belongs to it.
void SocialCell::SetButtonAsInviteSent() {
  SetButtonInteractive(false);
  _actionButton->Show("", _inviteSent);
}

void SocialCell::OnButtonClick() {
  const auto data = _data;  // the tap may give this card another friend
  // Under a finger the card stays as it was, and "Accept" mustn't send a challenge.
  if (duel::Challenge::StatusOf(data->OpponentUser.userId) != data->Status) return;
  data->Action(*this);
}

void SocialCell::OnAvatarClick() {
  social::ProfileViewModel model(_data->OpponentUser);
  model.ParentViewName = _data->ParentViewName;
  ui::UISystem::Instance()->GetPopupDisplayer()->NavigateBackAndKeepBlur();
  social::ProfilePopup::Open(model);
}

const Register<SocialCell> registered;

}  // namespace vexmo::shell
