#include "social/spare/CellViewFriend.h"

#include "account/VexmoUserExtensions.h"
#include "engine/core/Culture.h"
#include "engine/core/Strings.h"
#include "services/texts/ScriptLocalization.h"
#include "social/network/FacebookIntegration.h"

namespace vexmo::social {

void CellViewFriend::Start() {
  _button->OnClick.Add({this, [this] {
                          if (_data) _data->Action();
                        }});
}

void CellViewFriend::Init() {
  if (!_data) return;
  _headerText->Content = _data->User.username.value_or("");
  _infoText->Content = InfoText();
  _avatarBackground->SetColour(_data->Color);
  _avatar->SetAvatar(_data->User.GetCosmeticsData());

  const IconLook& look = _data->ContextIcon == ContextIconType::SendInvite ? _sendInvite : _inviteSent;
  _contextIconBackground->Object().SetActive(_data->ContextIcon != ContextIconType::None);
  _contextIconBackground->SetColour(look.background);
  _contextIcon->SetSprite(look.sprite);
  _contextIcon->SetColour(look.colour);
}

std::string CellViewFriend::InfoText() const {
  if (_data->ContextIcon == ContextIconType::SendInvite) return Terms::GAME_CHALLANGE_SEND();
  if (_data->ContextIcon == ContextIconType::InviteSent) return Terms::GAME_CHALLANGE_SENT();
  const account::VexmoUser& user = _data->User;
  std::string text = account::VexmoUserExtensions::IsLocalUser(user.userId)
                         ? Terms::GENERAL_YOU()
                         : FillIn(Terms::stats_score(), {Culture::Grouped(user.rating)});
  const auto& friends = FacebookIntegration::FacebookFriends();
  if (const auto known = friends.find(user.facebookId.value_or("")); known != friends.end())
    text += " | " + EscapeMarkup(known->second.fullName);
  return text;
}

const Register<CellViewFriend> registered;

}  // namespace vexmo::social
