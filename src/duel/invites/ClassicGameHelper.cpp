/*
 * Builds the popup that puts an invitation to the player, and ties its two answers to the invite
 * module.
 */
#include "duel/invites/ClassicGameHelper.h"

#include "duel/invites/InviteChoicePopup.h"
#include "duel/room/ClassicRoomExtensions.h"
#include "duel/session/MultiplayerFrameworkProvider.h"
#include "duel/view/OpenGameView.h"
#include "ui/system/UISystem.h"

namespace vexmo::duel {

void ClassicGameHelper::PopupClassicDuelInvite(const multiplayer::IRoom& room, Action<> beforeAccept) {
  InviteModule* const invites = &MultiplayerFrameworkProvider::Instance().GetService()->InviteModule;
  // The answers come after this function has returned, so they hold copies of the two ids instead
  // of the room.
  const std::string roomId = room.Id;
  const int64_t inviterId = Duel::GetOpponentId(room);

  const auto model = std::make_shared<InviteChoicePopupData>();
  model->RoomId = roomId;
  model->User = Duel::GetOpponent(room);
  model->OnAccept = {invites, [=] {
                       // The caller's step comes first: it may close a popup, which has to happen
                       // before the duel's view opens.
                       beforeAccept();
                       invites->AcceptInvite(roomId, inviterId);
                       OpenGameView(std::make_shared<ClassicDefaultGameViewModel>(
                           ClassicDefaultGameViewModel::StartReasons::AcceptInvite, roomId));
                     }};
  model->OnDecline = {invites, [=] { invites->DeclineInvite(roomId, inviterId); }};
  ui::UISystem::Instance()->ShowPopup<InviteChoicePopup>(model);
}

}  // namespace vexmo::duel
