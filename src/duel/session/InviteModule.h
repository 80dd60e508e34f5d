/*
 * Keeps the invitees whose invitation the server hasn't answered yet, so that others can ask
 * whether one is under way. InviteUser fills that set and OnInviteDone empties it, while the
 * remaining requests leave it alone and share OnAnswered through three small handlers that differ
 * only in their log texts.
 */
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
  // The service is kept by reference and has to outlive the module.
  explicit InviteModule(multiplayer::RefreshService& refreshService) : _refreshService(refreshService) {}

  Promise<multiplayer::RoomPtr> InviteUser(const InviteParameters& parameters);
  bool IsCreatingInvite() const { return !_pendingInvitees.empty(); }
  // Counts people and not requests, as the set holds an id once.
  size_t PendingInvites() const { return _pendingInvitees.size(); }
  bool InviteIsPending(int64_t inviteeUserId) const { return _pendingInvitees.contains(inviteeUserId); }
  void RemoveSentInvite(const std::string& roomId);  // refused once somebody has joined

  void AcceptInvite(const std::string& roomId, int64_t inviterUserId);  // the duel can be played at once
  void DeclineInvite(const std::string& roomId, int64_t inviterUserId);

 private:
  using RoomResult = multiplayer::CorvelResult<multiplayer::RoomPtr>;

  void OnInviteDone(const RoomResult& result, int64_t invitee, const Promise<multiplayer::RoomPtr>& created);
  void OnRemoveSentInviteDone(const RoomResult& result) { OnAnswered(result, "RemoveSentInvite", "=failed - error: "); }
  void OnAcceptInviteDone(const RoomResult& result) { OnAnswered(result, "AcceptInvite", "=failed "); }
  void OnDeclineInviteDone(const RoomResult& result) { OnAnswered(result, "DeclineInvite", "=failed "); }
  void OnAnswered(const RoomResult& result, const std::string& name, const std::string& failed);
  void Log(const std::string& message) const;

  multiplayer::RefreshService& _refreshService;
  multiplayer::InternalLogger _logger{"[OldInviteModule]"};
  // User ids, from the sending of an invitation until its answer, whether good or bad.
  std::set<int64_t> _pendingInvitees;
};

}  // namespace vexmo::duel
