/*
 * Adds two buttons to the plain text popup, one for each answer, and lets the model hold only
 * while its room is found and the local user's invitation stands.
 */
#include "shell/popups/SentInvitePopup.h"

#include "duel/lists/RoomService.h"
#include "duel/room/ClassicRoomExtensions.h"

namespace vexmo::shell {

bool SentInvitePopupViewModel::IsStillTrue() const {
  const auto room = duel::RoomService::Instance().TryGetRoom(RoomId);
  return room && duel::Duel::IsLocalUserSentInvite(*room);
}

void SentInvitePopup::Awake() {
  // Wires the confirm button.
  TextPopup::Awake();
  _closeButton->OnClick.Add({this, [this] { Answer(PopupResult::Accept); }});
  _removeInviteButton->OnClick.Add({this, [this] { Answer(PopupResult::Decline); }});
}

const Register<SentInvitePopup> registered;

}  // namespace vexmo::shell
