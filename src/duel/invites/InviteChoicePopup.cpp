#include "duel/invites/InviteChoicePopup.h"

#include "duel/lists/RoomService.h"
#include "duel/room/ClassicRoomExtensions.h"
#include "engine/core/Strings.h"
#include "services/extensions/StringExtensions.h"
#include "services/texts/ScriptLocalization.h"

namespace vexmo::duel {

bool InviteChoicePopupData::IsStillTrue() const {
  const auto room = RoomService::Instance().TryGetRoom(RoomId);
  return room && Duel::IsLocalUserReceivedInvite(*room);
}

void InviteChoicePopup::Awake() {
  _acceptButton->OnClick.Add({this, &InviteChoicePopup::OnAccept});
  _declineButton->OnClick.Add({this, &InviteChoicePopup::OnDecline});
}

void InviteChoicePopup::SetModel(const ui::ViewModelRef& viewModel) {
  _model = ui::ModelAs<InviteChoicePopupData>(viewModel);
  account::VexmoUser inviter = _model && _model->User ? *_model->User : account::VexmoUser();
  _avatar->SetAvatar(inviter.GetCosmeticsData());
  _bodyText->Content = FillIn(services::ConvertToCSharpFormat(Terms::GAMES_X_INVITES_YOU()),
                              {EscapeMarkup(inviter.username.value_or(""))});
}

void InviteChoicePopup::Answer(Action<> InviteChoicePopupData::*answer) {
  // The model is let go, so that a second tap on the leaving popup answers nothing.
  const auto model = std::exchange(_model, nullptr);
  // Closed first: the answer may close the popup below, or show another one.
  Navigateback();
  if (model) ((*model).*answer)();
}

const Register<InviteChoicePopup> registered;

}  // namespace vexmo::duel
