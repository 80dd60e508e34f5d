/*
 * Answers a leaderboard's questions about a room's player, preferring the metadata that came with
 * the player and falling back to the room's own record or a fixed default. The local user's avatar
 * comes from the account instead.
 */
#include "party/leaderboard/RoomLeaderboardParticipant.h"

#include "account/VexmoUserExtensions.h"

namespace vexmo::party {

using account::VexmoUserExtensions;

namespace {
// A key with an empty value still counts as found, so the callers' fallbacks are for missing keys.
std::optional<std::string> MetadataOf(const multiplayer::RoomParticipant& participant, const std::string& key) {
  const auto found = participant.Metadata.find(key);
  return found == participant.Metadata.end() ? std::nullopt : std::optional(found->second);
}
}  // namespace

std::string RoomLeaderboardParticipant::Username() const {
  return MetadataOf(RoomParticipant, "username").value_or(RoomParticipant.Username);
}

bool RoomLeaderboardParticipant::IsLocalUser() const { return VexmoUserExtensions::IsLocalUser(UserId()); }

std::string RoomLeaderboardParticipant::AvatarCode() const {
  const auto code =
      IsLocalUser() ? VexmoUserExtensions::GetLocalUser().avatarCode : MetadataOf(RoomParticipant, "avatarCode");
  return code.value_or("00000000");
}

std::shared_ptr<const account::VexmoPublicUserState> RoomLeaderboardParticipant::PublicUserState() const {
  // Built on the first call and kept, so a later change to PublicWriteState doesn't show.
  if (!_publicUserState)
    _publicUserState = account::PublicUserState(RoomParticipant.PublicWriteState, {}).GetUserState();
  return _publicUserState;
}

}  // namespace vexmo::party
