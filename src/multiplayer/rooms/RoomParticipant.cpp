/*
 * Builds a room's participant from either of two server records, the one of a room's participant
 * or the one of a user, and compares participants. Optional texts become empty ones in both
 * constructors, so a missing text and an empty one can't be told apart afterwards.
 */
#include "multiplayer/rooms/RoomParticipant.h"

#include <tuple>

#include "connector/records/Multiplayer.h"
#include "connector/records/Users.h"

namespace vexmo::multiplayer {

RoomParticipant::RoomParticipant(const connector::MultiplayerRoomParticipant& participant)
    : UserId(participant.userId),
      Username(participant.username.value_or("")),
      UsernameDigitTag(participant.usernameDigitTag.value_or("")),
      UsernameForTag(participant.usernameForTag.value_or("")),
      AvatarId(participant.avatarId),
      AvatarUrl(participant.avatarUrl.value_or("")),
      PublicReadState(participant.publicReadState.value_or("")),
      PublicWriteState(participant.publicWriteState.value_or("")) {
  // Without metadata the map stays empty. A key that came without a value is kept, with an empty
  // text.
  if (participant.metadata)
    for (const auto& [key, value] : *participant.metadata) Metadata[key] = value.value_or("");
}

// Metadata stays empty here, yet such a participant can equal one made from a room's record, as
// the comparison passes over it.
RoomParticipant::RoomParticipant(const connector::User& user)
    : UserId(user.userId),
      Username(user.username.value_or("")),
      UsernameDigitTag(user.userNameDigitTag.value_or("")),
      UsernameForTag(user.userNameForTag.value_or("")),
      AvatarId(user.avatarId),
      AvatarUrl(user.applicationAvatarUrl.value_or("")),
      PublicReadState(user.publicClientReadState.value_or("")),
      PublicWriteState(user.publicClientReadWriteState.value_or("")) {}

bool operator==(const RoomParticipant& a, const RoomParticipant& b) {
  // The tuple holds references, so no text is copied; for that the lambda must take its argument
  // by reference too. A new field counts in comparisons only once it is listed here.
  const auto compared = [](const RoomParticipant& each) {
    return std::tie(each.UserId, each.Username, each.UsernameDigitTag, each.UsernameForTag, each.AvatarId,
                    each.AvatarUrl, each.PublicReadState, each.PublicWriteState);
  };
  return compared(a) == compared(b);
}

}  // namespace vexmo::multiplayer
