#include "duel/session/InviteModule.h"

#include "account/LocalPlayer.h"
#include "account/VexmoUserExtensions.h"
#include "duel/turn/Commands.h"
#include "multiplayer/client/MultiplayerMethods.h"
#include "multiplayer/rooms/MutableRoom.h"
#include "services/bus/Broadcaster.h"
#include "tracking/CrashReportModule.h"

namespace vexmo::duel {

using namespace multiplayer;
using services::Broadcaster;

namespace {

RoomParticipant LocalParticipant() {
  const account::VexmoUser user = account::VexmoUserExtensions::GetLocalUser();
  RoomParticipant participant;
  participant.UserId = user.userId;
  participant.Username = user.username.value_or("");
  participant.PublicWriteState = ToText(account::PublicState().Document());
  return participant;
}

}  // namespace

Promise<RoomPtr> InviteModule::InviteUser(const InviteParameters& parameters) {
  const int64_t invitee = parameters.InviteeUserId;
  const MatchMakingParameters& game = parameters.MatchMakingParameters;
  const Promise<RoomPtr> created("invite");
  const auto onAnswer = [=, this](const RoomResult& result) { OnInviteDone(result, invitee, created); };
  _isCreatingInvite = true;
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
  _isCreatingInvite = false;
  _pendingInvitees.erase(invitee);
  if (result.HasError()) {
    _logger.LogErrorInternal("Invite=failed " + result.Error());
    Broadcaster::Publish(RefreshRoomsFailed{});
    return created.Reject(std::runtime_error("request for invite failed: " + result.Error()));
  }
  Log("Invite=completed");
  _refreshService.BroadcastRefreshResult();
  created.Resolve(result.Result());
}

void InviteModule::RemoveSentInvite(const std::string& roomId) {
  Log("RemoveSentInvite=started");
  MultiplayerMethods::Instance()->LeaveRoom({roomId}, {this, &InviteModule::OnRemoveSentInviteDone});
  RemoveSentInviteInCurrentRefresh(roomId);
  _refreshService.BroadcastRefreshResult();
}

void InviteModule::RemoveSentInviteInCurrentRefresh(const std::string& roomId) {
  MultiplayerMethods& client = *MultiplayerMethods::Instance();
  const auto changed = client.CurrentRefreshResult()->Copy();
  std::erase_if(changed->SentInvites, [&](const SentInvite& invite) { return invite.Room->Id == roomId; });
  client.SetCurrentRefreshResult(changed);
}

void InviteModule::OnRemoveSentInviteDone(const RoomResult& result) {
  if (result.HasError()) {
    _logger.LogErrorInternal("RemoveSentInvite=failed - error: " + result.Error());
    return Broadcaster::Publish(RefreshRoomsFailed{});
  }
  Log("RemoveSentInvite=completed");
  _refreshService.BroadcastRefreshResult();
}

void InviteModule::AcceptInvite(const std::string& roomId, int64_t) {
  Log("AcceptInvite=started");
  MultiplayerMethods::Instance()->JoinRoom({roomId, {JoinGameCommand::Create()}},
                                           {this, &InviteModule::OnAcceptInviteDone});
  JoinRoomManualPrediction(roomId);
}

void InviteModule::DeclineInvite(const std::string& roomId, int64_t inviterUserId) {
  MultiplayerMethods::Instance()->DeclineInviteToRoom({roomId, inviterUserId, {DeclineInviteCommand::Create()}},
                                                      {this, &InviteModule::OnDeclineInviteDone});
}

void InviteModule::TakeAnsweredRoom(const RoomResult& result, const std::string& name) {
  if (result.HasError()) return _logger.LogErrorInternal(name + "=failed " + result.Error());
  Log(name + "=completed");
  _refreshService.ReplaceRoomInCurrentRefresh(result.Result());
  _refreshService.BroadcastRefreshResult();
}

// The client's prediction knows the commands of a join, but not the player.
void InviteModule::JoinRoomManualPrediction(const std::string& roomId) {
  const RoomPtr room = _refreshService.GetCurrentRefreshResult()->GetRoom(roomId);
  const RoomParticipant local = LocalParticipant();
  if (!room || std::ranges::count(room->Participants, local.UserId, &RoomParticipant::UserId) > 0) return;
  const auto joined = std::make_shared<MutableRoom>(*room);
  joined->Participants.push_back(local);
  _refreshService.ReplaceRoomInCurrentRefresh(joined);
}

void InviteModule::Log(const std::string& message) const {
  _logger.LogInternal(message);
  tracking::CrashReportModule::Log(message);
}

}  // namespace vexmo::duel
