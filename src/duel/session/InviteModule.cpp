/*
 * Creates, withdraws, accepts and declines invitations, each by one request whose answer comes
 * back to a handler. InviteUser differs from the rest: it marks the invitee as pending, hands out
 * a promise and settles it in OnInviteDone. The other three broadcast the rooms right after
 * sending and end in OnAnswered, which broadcasts again and, on an error, forces a refresh.
 */
#include "duel/session/InviteModule.h"

#include "duel/turn/Commands.h"
#include "multiplayer/client/MultiplayerMethods.h"
#include "services/bus/Broadcaster.h"
#include "tracking/CrashReportModule.h"

namespace vexmo::duel {

using namespace multiplayer;
using services::Broadcaster;

Promise<RoomPtr> InviteModule::InviteUser(const InviteParameters& parameters) {
  const int64_t invitee = parameters.InviteeUserId;
  const MatchMakingParameters& game = parameters.MatchMakingParameters;
  // One copy goes to the caller and one into the handler, which settles it.
  const Promise<RoomPtr> created("invite");
  const auto onAnswer = [=, this](const RoomResult& result) { OnInviteDone(result, invitee, created); };
  // Before the event, so that a listener asking IsCreatingInvite already gets true.
  _pendingInvitees.insert(invitee);
  Broadcaster::Publish(RefreshRoomsStarted{});
  Log("Invite=started");
  MultiplayerMethods::Instance()->CreateRoom(
      {.RoomTemplateName = {game.matchmakerTemplateName.Identifier},
       .Invitees = {UserIdParticipant{invitee}},
       .GameInitParameter = CreateRoomGameInitParameter{game.ToClientParameters("imageQuestionsPercentage")},
       .InvokedCommands = {JoinGameCommand::Create(), InviteCommand::Create(invitee)},
       .MatchAlreadyInvited = true},
      {this, onAnswer});
  return created;
}

void InviteModule::OnInviteDone(const RoomResult& result, int64_t invitee, const Promise<RoomPtr>& created) {
  // Taken out on failure too and ahead of the events, or the invitee would go on counting as
  // pending.
  _pendingInvitees.erase(invitee);
  if (result.HasError()) {
    _logger.LogErrorInternal("Invite=failed " + result.Error());
    Broadcaster::Publish(RefreshRoomsFailed{});
    return created.Reject(std::runtime_error("request for invite failed: " + result.Error()));
  }
  Log("Invite=completed");
  // Before Resolve, so the rooms have been broadcast by the time the promise is kept.
  _refreshService.BroadcastRefreshResult();
  created.Resolve(result.Result());
}

void InviteModule::RemoveSentInvite(const std::string& roomId) {
  Log("RemoveSentInvite=started");
  MultiplayerMethods::Instance()->LeaveRoom({roomId}, {this, &InviteModule::OnRemoveSentInviteDone});
  _refreshService.BroadcastRefreshResult();
}

// The inviter's id goes unused: joining takes only the room, while DeclineInvite passes the id
// along.
void InviteModule::AcceptInvite(const std::string& roomId, int64_t) {
  Log("AcceptInvite=started");
  MultiplayerMethods::Instance()->JoinRoom({roomId, {JoinGameCommand::Create()}},
                                           {this, &InviteModule::OnAcceptInviteDone});
  _refreshService.BroadcastRefreshResult();
}

void InviteModule::DeclineInvite(const std::string& roomId, int64_t inviterUserId) {
  MultiplayerMethods::Instance()->DeclineInviteToRoom({roomId, inviterUserId, {DeclineInviteCommand::Create()}},
                                                      {this, &InviteModule::OnDeclineInviteDone});
  _refreshService.BroadcastRefreshResult();
}

// The name, the text in failed and the error are joined as they are: AcceptInvite, "=failed " and
// an error "timeout" give "AcceptInvite=failed timeout".
void InviteModule::OnAnswered(const RoomResult& result, const std::string& name, const std::string& failed) {
  _refreshService.BroadcastRefreshResult();
  if (!result.HasError()) return Log(name + "=completed");
  _logger.LogErrorInternal(name + failed + result.Error());
  Broadcaster::Publish(RefreshRoomsFailed{});
  _refreshService.Refresh(true);  // the rooms here aren't those of the server
}

void InviteModule::Log(const std::string& message) const {
  _logger.LogInternal(message);
  tracking::CrashReportModule::Log(message);
}

}  // namespace vexmo::duel
