#pragma once

#include <optional>
#include <string>

#include "account/VexmoUser.h"
#include "multiplayer/rooms/IRoom.h"

namespace vexmo::duel {

// Who plays a duel. One who has left, or is only invited, counts too. Pointers are good for as long as the room is.
struct DuelPlayers {
  using Participant = multiplayer::RoomParticipant;

  static bool HasLocalPlayer(const multiplayer::IRoom& room);
  static bool HasLocalPlayer(const multiplayer::IRoom& room, int64_t localUserId);
  static bool HasOpponent(const multiplayer::IRoom& room);
  static bool HasOpponent(const multiplayer::IRoom& room, int64_t userId);

  // With their scores in this duel.
  static std::optional<account::VexmoUser> GetLocalPlayer(const multiplayer::IRoom& room);
  static std::optional<account::VexmoUser> GetOpponent(const multiplayer::IRoom& room);
  static account::VexmoUser CreateVexmoUser(const Participant& participant, const multiplayer::IRoom& room);

  static int64_t GetOpponentId(const multiplayer::IRoom& room);        // 0 for none
  static std::string GetOpponentName(const multiplayer::IRoom& room);  // empty for none
  static std::optional<std::string> GetMetaData(const Participant& participant, const std::string& key,
                                                std::optional<std::string> fallback = {});

  static const Participant* GetInvited(const multiplayer::IRoom& room);
  static const Participant* GetInviter(const multiplayer::IRoom& room);
  static bool IsLocalUserInvited(const multiplayer::IRoom& room);
  static bool IsLocalUserInviter(const multiplayer::IRoom& room);
};

}  // namespace vexmo::duel
