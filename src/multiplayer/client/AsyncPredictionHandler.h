#pragma once

#include "multiplayer/client/RoomParameters.h"
#include "multiplayer/rooms/RefreshResult.h"

namespace vexmo::multiplayer {

// What the player's rooms will be once the server has accepted an operation. The given result stays as it is. A room
// that isn't there changes nothing; one without rules or state throws.
struct AsyncPredictionHandler {
  static RefreshResultPtr InvokeEngineCommands(const RefreshResult& result, int64_t invoker,
                                               const InvokeEngineCommandsParameter& parameter);
  static RefreshResultPtr InviteToRoom(const RefreshResult& result, int64_t invoker,
                                       const InviteToRoomParameter& parameter);
  static RefreshResultPtr DeclineInviteToRoom(const RefreshResult& result,
                                              const DeclineInviteToRoomParameter& parameter);
  static RefreshResultPtr JoinRoom(const RefreshResult& result, int64_t invoker, const JoinRoomParameter& parameter);
  static RefreshResultPtr LeaveRoom(const RefreshResult& result, const LeaveRoomParameter& parameter);
};

}  // namespace vexmo::multiplayer
