#pragma once

#include <optional>
#include <string>
#include <variant>
#include <vector>

#include "connector/Tracks.h"
#include "multiplayer/engine/AsyncInvokedCommand.h"
#include "multiplayer/rooms/RoomParticipant.h"

namespace vexmo::multiplayer {

using ParameterList = std::vector<connector::KeyValue>;

struct RoomTemplateName {
  std::string Identifier;
};

struct MatchmakerTemplateName {
  std::string Identifier;
};

struct UserIdParticipant {
  int64_t UserId = 0;
};

// One who is named by id alone shows among the sent invitations only after the next refresh.
using Invitee = std::variant<UserIdParticipant, RoomParticipant>;

struct CreateRoomGameInitParameter {
  ParameterList ClientParameters;
};

struct CreateRoomParameter {
  multiplayer::RoomTemplateName RoomTemplateName;
  std::vector<Invitee> Invitees;
  std::optional<CreateRoomGameInitParameter> GameInitParameter;
  CommandBatch InvokedCommands;
  bool MatchAlreadyInvited = false;
};

struct InviteToRoomParameter {
  std::string RoomId;
  std::vector<Invitee> Invitees;
  CommandBatch InvokedCommands;
};

struct DeclineInviteToRoomParameter {
  std::string RoomId;
  int64_t Inviter = 0;
  CommandBatch InvokedCommands;
};

struct InvokeEngineCommandsParameter {
  std::string RoomId;
  CommandBatch InvokedCommands;
};
using JoinRoomParameter = InvokeEngineCommandsParameter;
using LeaveRoomParameter = InvokeEngineCommandsParameter;

struct StartMatchmakingMatchmakerParameters {
  ParameterList ClientParameters;
  CommandBatch Commands;  // run once the room is there
};

struct StartMatchmakingParameters {
  multiplayer::MatchmakerTemplateName MatchmakerTemplateName;
  std::optional<StartMatchmakingMatchmakerParameters> MatchmakerParameters;
};

// Both lists in one. Throws std::invalid_argument at a key that stands twice.
ParameterList JoinParameters(ParameterList first, const ParameterList& more);

}  // namespace vexmo::multiplayer
