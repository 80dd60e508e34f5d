#pragma once

#include <set>
#include <string>

#include "duel/session/MatchMakingParameters.h"
#include "multiplayer/game/InternalLogger.h"
#include "multiplayer/game/RefreshService.h"

namespace vexmo::duel {

// Invitations to a duel, sent and received.
class InviteModule : public Owner {
 public:
  explicit InviteModule(multiplayer::RefreshService& refreshService) : _refreshService(refreshService) {}

  Promise<multiplayer::RoomPtr> InviteUser(const InviteParameters& parameters);
  bool IsCreatingInvite() const { return _isCreatingInvite; }
  bool InviteIsPending(int64_t inviteeUserId) const { return _pendingInvitees.contains(inviteeUserId); }
  void RemoveSentInvite(const std::string& roomId);

  void AcceptInvite(const std::string& roomId, int64_t inviterUserId);  // the duel can be played at once
  void DeclineInvite(const std::string& roomId, int64_t inviterUserId);

 private:
  using RoomResult = multiplayer::CorvelResult<multiplayer::RoomPtr>;

  void OnInviteDone(const RoomResult& result, int64_t invitee, const Promise<multiplayer::RoomPtr>& created);
  void OnRemoveSentInviteDone(const RoomResult& result);
  void OnAcceptInviteDone(const RoomResult& result) { TakeAnsweredRoom(result, "AcceptInvite"); }
  void OnDeclineInviteDone(const RoomResult& result) { TakeAnsweredRoom(result, "DeclineInvite"); }
  void TakeAnsweredRoom(const RoomResult& result, const std::string& name);
  void RemoveSentInviteInCurrentRefresh(const std::string& roomId);
  void JoinRoomManualPrediction(const std::string& roomId);
  void Log(const std::string& message) const;

  multiplayer::RefreshService& _refreshService;
  multiplayer::InternalLogger _logger{"[OldInviteModule]"};
  std::set<int64_t> _pendingInvitees;
  bool _isCreatingInvite = false;
};

}  // namespace vexmo::duel
