/*
 * Finds the participants of a duel and makes users of them. The lookups go through First, which
 * searches the current participants before the room's history, so a player who has left is still
 * found. The opponent is simply the first participant who isn't the local user, and the invitee's
 * id in the newest invite tells inviter and invited apart. A search without a match gives null,
 * which callers pass on or turn into false, 0, an empty name or no user.
 */
#include "duel/room/DuelPlayers.h"

#include "account/VexmoUserExtensions.h"
#include "duel/room/DuelHistory.h"

namespace vexmo::duel {

using account::VexmoUser;
using account::VexmoUserExtensions;
using multiplayer::IRoom;
using multiplayer::RoomParticipant;

namespace {

// For a player in both lists, the current entry wins. The loop goes by reference because the
// address is returned, and that of a copy would dangle.
template <class Test>
const RoomParticipant* First(const IRoom& room, const Test& isMeant) {
  for (const auto* list : {&room.Participants, &room.ParticipantHistory})
    for (const RoomParticipant& participant : *list)
      if (isMeant(participant.UserId)) return &participant;
  return nullptr;
}

const RoomParticipant* WithId(const IRoom& room, int64_t userId) {
  return First(room, [userId](int64_t id) { return id == userId; });
}

// With participants 5 and 9, asking for the one other than 5 gives 9. This counts on a duel of
// two; with more, the order of the lists would decide.
const RoomParticipant* OtherThan(const IRoom& room, int64_t userId) {
  return First(room, [userId](int64_t id) { return id != userId; });
}

const RoomParticipant* OpponentIn(const IRoom& room) { return OtherThan(room, VexmoUserExtensions::GetLocalUserId()); }

bool IsLocal(const RoomParticipant* participant) {
  return participant && VexmoUserExtensions::IsLocalUser(participant->UserId);
}

std::optional<VexmoUser> ToUser(const RoomParticipant* participant, const IRoom& room) {
  return participant ? std::optional(DuelPlayers::CreateVexmoUser(*participant, room)) : std::nullopt;
}

std::string NameOf(const RoomParticipant& participant) {
  // The fallback gives the dereference a value when the metadata has no "username".
  return *DuelPlayers::GetMetaData(participant, "username", participant.Username);
}

}  // namespace

bool DuelPlayers::HasLocalPlayer(const IRoom& room) {
  return HasLocalPlayer(room, VexmoUserExtensions::GetLocalUserId());
}

bool DuelPlayers::HasLocalPlayer(const IRoom& room, int64_t localUserId) { return WithId(room, localUserId); }
bool DuelPlayers::HasOpponent(const IRoom& room) { return OpponentIn(room); }
// Asks only whether this id is in the room, so the local user's own id gives true as well.
bool DuelPlayers::HasOpponent(const IRoom& room, int64_t userId) { return WithId(room, userId); }

std::optional<VexmoUser> DuelPlayers::GetLocalPlayer(const IRoom& room) {
  return ToUser(WithId(room, VexmoUserExtensions::GetLocalUserId()), room);
}

std::optional<VexmoUser> DuelPlayers::GetOpponent(const IRoom& room) { return ToUser(OpponentIn(room), room); }

VexmoUser DuelPlayers::CreateVexmoUser(const RoomParticipant& participant, const IRoom& room) {
  const std::string& document = participant.PublicWriteState;
  VexmoUser user;
  user.userId = participant.UserId;
  user.username = NameOf(participant);
  user.avatarCode = GetMetaData(participant, "avatarCode");
  // An empty document is passed on as none, not as empty text.
  user.publicUserState.emplace(document.empty() ? std::nullopt : std::optional(document), std::nullopt);
  user.score = DuelHistory::GetScore(room, participant.UserId);
  return user;
}

int64_t DuelPlayers::GetOpponentId(const IRoom& room) {
  const RoomParticipant* opponent = OpponentIn(room);
  return opponent ? opponent->UserId : 0;
}

std::string DuelPlayers::GetOpponentName(const IRoom& room) {
  const RoomParticipant* opponent = OpponentIn(room);
  return opponent ? NameOf(*opponent) : "";
}

std::optional<std::string> DuelPlayers::GetMetaData(const RoomParticipant& participant, const std::string& key,
                                                    std::optional<std::string> fallback) {
  const auto found = participant.Metadata.find(key);
  return found == participant.Metadata.end() ? fallback : found->second;
}

const RoomParticipant* DuelPlayers::GetInvited(const IRoom& room) {
  const auto invitee = DuelHistory::GetInviteeId(room);
  return invitee ? WithId(room, *invitee) : nullptr;
}

const RoomParticipant* DuelPlayers::GetInviter(const IRoom& room) {
  const auto invitee = DuelHistory::GetInviteeId(room);
  // Without an invite there is no inviter, so in a random duel IsLocalUserInviter is false for
  // both players.
  return invitee ? OtherThan(room, *invitee) : nullptr;
}

bool DuelPlayers::IsLocalUserInvited(const IRoom& room) { return IsLocal(GetInvited(room)); }
bool DuelPlayers::IsLocalUserInviter(const IRoom& room) { return IsLocal(GetInviter(room)); }

}  // namespace vexmo::duel
