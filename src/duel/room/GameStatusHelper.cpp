/*
 * Derives a duel's status from its commands and participants. GetGameStatus runs small tests one
 * after another and the first that holds decides, so their order is part of the rules. A user
 * alone in the room with no open invitation counts as searching for a random opponent.
 */
#include "duel/room/GameStatusHelper.h"

#include "account/VexmoUserExtensions.h"
#include "duel/room/DuelHistory.h"
#include "duel/room/DuelPlayers.h"

namespace vexmo::duel {

using account::VexmoUserExtensions;
using multiplayer::IRoom;

namespace {

// The one who is invited and hasn't joined.
std::optional<int64_t> AwaitedUser(const IRoom& room) {
  const auto invitee = DuelHistory::GetInviteeId(room);
  // Only the invitee's own join closes the invitation; one by the inviter leaves it open.
  if (invitee && DuelHistory::GetLastCommandInvocationFromInvoker(room, *invitee, {JoinGameCommand::Name}))
    return std::nullopt;
  return invitee;
}

bool IsAlone(const IRoom& room) { return DuelPlayers::HasLocalPlayer(room) && !DuelPlayers::HasOpponent(room); }

}  // namespace

ClassicGameStatusEnum GameStatusHelper::GetGameStatus(const IRoom& room) {
  using enum ClassicGameStatusEnum;
  if (room.GameType != DuelRules::GameType) return NotSet;
  const bool isInvite = IsSentInvite(room) || IsReceivedInvite(room);
  const bool isUnstarted = IsRandomUnstarted(room, isInvite), isWaiting = IsRandomWaiting(room, isInvite);
  if (IsDeclined(room)) return DeclinedInvite;
  // A random search that times out is reported as DeclinedInvite, but an open invitation that
  // times out is TimedOut, since isInvite makes both random flags false.
  if (IsTimedOut(room)) return isUnstarted || isWaiting ? DeclinedInvite : TimedOut;
  // Has to come before Finished, because a duel that was given up can also be in a room marked
  // "finished".
  if (IsGiveUp(room)) return GiveUp;
  if (isInvite) return Invite;
  if (isUnstarted) return RandomUnstarted;
  if (isWaiting) return RandomWaiting;
  if (IsFinished(room)) return Finished;
  return IsOngoing(room) ? OnGoing : NotSet;
}

bool GameStatusHelper::IsDeclined(const IRoom& room) {
  return DuelHistory::GetLastCommandInvocation(room, {DeclineInviteCommand::Name});
}

bool GameStatusHelper::IsSentInvite(const IRoom& room) {
  const auto awaited = AwaitedUser(room);
  return awaited && !VexmoUserExtensions::IsLocalUser(*awaited) && DuelPlayers::HasLocalPlayer(room);
}

bool GameStatusHelper::IsReceivedInvite(const IRoom& room) {
  // An empty optional never equals an id, so a room without an open invitation gives false.
  return AwaitedUser(room) == VexmoUserExtensions::GetLocalUserId() && DuelPlayers::HasOpponent(room);
}

bool GameStatusHelper::IsRandomUnstarted(const IRoom& room, bool isInvite) {
  return !isInvite && IsAlone(room) && !DuelHistory::GetLastSubmit(room);
}

bool GameStatusHelper::IsRandomWaiting(const IRoom& room, bool isInvite) {
  return !isInvite && IsAlone(room) && DuelHistory::GetLastSubmit(room);
}

bool GameStatusHelper::IsTimedOut(const IRoom& room) {
  return DuelHistory::GetLastCommandInvocation(room, {TimeOutRoundCommand::Name});
}

bool GameStatusHelper::IsGiveUp(const IRoom& room) {
  return DuelHistory::GetLastCommandInvocation(room, {ResignCommand::Name});
}

bool GameStatusHelper::IsFinished(const IRoom& room) {
  // Either sign is enough: two submits for the final round end the duel even while the room's text
  // still says "open".
  return room.Status == "finished" || DuelHistory::BothPlayersSubmitted(room, DuelRules::FinalRoundIndex);
}

bool GameStatusHelper::IsOngoing(const IRoom& room) {
  return DuelPlayers::HasLocalPlayer(room) && DuelPlayers::HasOpponent(room);
}

}  // namespace vexmo::duel
