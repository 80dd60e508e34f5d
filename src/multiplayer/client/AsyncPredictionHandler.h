#pragma once

#include "multiplayer/client/RoomParameters.h"
#include "multiplayer/rooms/RefreshResult.h"

namespace vexmo::multiplayer {

// Turns the player's rooms into what they will be once the server has accepted an operation. A changed room is a new
// one. A room that isn't there changes nothing; one without rules or state throws.
struct AsyncPredictionHandler {
  static void InvokeEngineCommands(RefreshResult& result, int64_t invoker,
                                   const InvokeEngineCommandsParameter& parameter);
  static void InviteToRoom(RefreshResult& result, int64_t invoker, const InviteToRoomParameter& parameter);
  static void DeclineInviteToRoom(RefreshResult& result, const DeclineInviteToRoomParameter& parameter);
  static void JoinRoom(RefreshResult& result, int64_t invoker, const JoinRoomParameter& parameter);
  static void LeaveRoom(RefreshResult& result, const LeaveRoomParameter& parameter);
};

}  // namespace vexmo::multiplayer
