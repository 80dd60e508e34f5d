#pragma once

#include <cstdint>
#include <map>
#include <string>

namespace vexmo::connector {
struct MultiplayerRoomParticipant;
struct User;
}  // namespace vexmo::connector

namespace vexmo::multiplayer {

// A player in a room. A text that the server didn't send is empty.
struct RoomParticipant {
  int64_t UserId = 0;
  std::string Username;
  std::string UsernameDigitTag;
  std::string UsernameForTag;
  int AvatarId = 0;
  std::string AvatarUrl;
  std::string PublicReadState;
  std::string PublicWriteState;
  std::map<std::string, std::string> Metadata;

  RoomParticipant() = default;
  explicit RoomParticipant(const connector::MultiplayerRoomParticipant& participant);
  explicit RoomParticipant(const connector::User& user);

  bool UrlAvatar() const { return AvatarId == 1; }

  friend bool operator==(const RoomParticipant& a, const RoomParticipant& b);  // whatever their metadata
};

}  // namespace vexmo::multiplayer
