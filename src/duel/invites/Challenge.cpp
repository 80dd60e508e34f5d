/*
 * Works out how the player stands with another user, and acts on it. StatusOf derives one status
 * from friends, rooms and pending invitations. ButtonText and Act each ask it anew, so a tap
 * follows the state of that moment, even if the button's text is older.
 */
#include "duel/invites/Challenge.h"

#include "account/VexmoUserExtensions.h"
#include "duel/invites/ClassicGameHelper.h"
#include "duel/invites/ClassicGameUtilities.h"
#include "duel/lists/ActiveGamesLimiter.h"
#include "duel/lists/ClassicRefreshResultExtensions.h"
#include "duel/lists/QuickFriendStatus.h"
#include "duel/room/ClassicRoomExtensions.h"
#include "duel/session/MultiplayerFrameworkProvider.h"
#include "engine/core/Strings.h"
#include "engine/input/Taps.h"
#include "services/extensions/StringExtensions.h"
#include "services/texts/Localisation.h"
#include "shell/home/OpenDuel.h"
#include "social/friends/VexmoFriendMethods.h"
#include "tracking/Tracking.h"
#include "ui/popups/ShowInformation.h"
#include "ui/system/UISystem.h"

namespace vexmo::duel {

using account::VexmoUser;
using multiplayer::RoomPtr;
using services::Localisation;
using Lists = ClassicRefreshResultExtensions;

namespace {

Lists::Source RoomsNow() { return multiplayer::RefreshService::Instance().GetCurrentRefreshResult(); }

void LeavePopup() {
  auto& popups = *ui::UISystem::Instance()->GetPopupDisplayer();
  if (popups.GetCurrentView()) popups.NavigateBackAndKeepBlur();
}

}  // namespace

FriendStatus Challenge::StatusOf(int64_t userId) {
  using enum FriendStatus;
  if (account::VexmoUserExtensions::IsLocalUser(userId) || social::VexmoFriendMethods::Instance().UserIsBlocked(userId))
    return CantSendInvite;
  const QuickFriendStatus duels(Lists::GetAllClassicRooms(RoomsNow()), userId);
  if (duels.IsRemoved()) return CantSendInvite;
  // The order decides where several hold: a received invitation comes before a sent one, and both
  // before a duel that can be played.
  if (duels.HasReceivedInviteFromUser()) return ReceivedInvite;
  const auto* framework = MultiplayerFrameworkProvider::Instance().GetService();
  // The invite module is asked as well as the rooms, so an invitation also counts while it is only
  // pending there.
  if (duels.HasSentInviteToUser() || (framework && framework->InviteModule.InviteIsPending(userId))) return SentInvite;
  return duels.HasAnyPlayableClassicRoomWithUser() ? Playing : CanInvite;
}

std::string Challenge::ButtonText(int64_t userId) {
  using enum FriendStatus;
  switch (StatusOf(userId)) {
    case ReceivedInvite:
      return Localisation::Text("invite_popup_button_accept");
    case SentInvite:
      return Localisation::Text("profile_popup_button_invite_sent");
    case Playing: {
      // Playing means that StatusOf has just found such a room, hence the dereference without a
      // test.
      const RoomPtr room = Lists::GetAnyPlayableClassicRoomWithUser(RoomsNow(), userId);
      return Localisation::Text(Duel::IsLocalUserTurn(*room) ? "GAME_PLAY_BUTTON" : "games_their_move");
    }
    case CanInvite:
    case CantSendInvite:
      break;
  }
  return Localisation::Text("profile_popup_button_invite");
}

RoomPtr Challenge::InvitationFrom(int64_t userId) {
  for (const RoomPtr& room : Lists::GetAllClassicRoomsWithOpponent(RoomsNow(), userId))
    if (Duel::IsLocalUserReceivedInvite(*room)) return room;
  return nullptr;
}

bool Challenge::Act(const VexmoUser& user, const Origin& origin) {
  using enum FriendStatus;
  switch (StatusOf(user.userId)) {
    case ReceivedInvite:
      // LeavePopup is handed over rather than called, so the popup that asked closes only when the
      // player accepts; after a refusal it is still there.
      ClassicGameHelper::PopupClassicDuelInvite(*InvitationFrom(user.userId), LeavePopup);
      return false;
    case CanInvite:
      if (!Taps::AreMeantFor(1)) return false;  // the last one's card has moved away
      if (!ActiveGamesLimiter::NewGameAllowed(true)) return false;
      ClassicGameUtilities::Invite(user.userId, origin.StartReason, origin.LeadsHome)
          .Then([leadsHome = origin.LeadsHome](const RoomPtr& room) {
            // Reached only when the invitation has succeeded, as the room's id comes with the
            // reply.
            if (leadsHome) shell::ShowDuelAtHome(room->Id);
          });
      // Tracked without waiting for the reply. The result is just as early: true means that the
      // invitation is on its way, not that it has arrived.
      if (!origin.ViewName.empty()) tracking::Tracking::TrackChallengeUser(origin.ViewName, user.userId);
      return true;
    case SentInvite:
      LeavePopup();
      ShowAlreadyInvited(user);
      return false;
    case Playing:
      LeavePopup();
      shell::ContinueDuel(Lists::GetAnyPlayableClassicRoomWithUser(RoomsNow(), user.userId)->Id);
      return false;
    case CantSendInvite:
      return false;
  }
  return false;
}

void Challenge::ShowAlreadyInvited(const VexmoUser& user) {
  // Players choose their names, so markup in them is escaped before they enter the text. The name
  // is passed twice to fill two placeholders.
  const std::string name = EscapeMarkup(user.username.value_or(""));
  ui::ShowInformation(
      Localisation::Text("ERROR_ALREADY_INVITED_TITLE"),
      FillIn(services::ConvertToCSharpFormat(Localisation::Text("ERROR_ALREADY_INVITED_XX")), {name, name}));
}

}  // namespace vexmo::duel
