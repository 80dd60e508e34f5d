#pragma once

#include <string_view>

#include "multiplayer/engine/AsyncInvokedCommand.h"

namespace vexmo::multiplayer {

// In the room of an event many players keep a state each, and the server ends it at a set time.

struct CommandName {
  static constexpr const char* UpdateParticipantState = "update_participant_state";
  static constexpr const char* EndEvent = "end_event";
};

// In milliseconds since 1970.
struct EventDictionaryState {
  int64_t WillEndEventAtUtc = 0;
  int64_t WillFinishAtUtc = 0;
  int64_t StartedEventAtUtc = 0;

  static constexpr auto Fields() {
    using S = EventDictionaryState;
    return FieldTable(Field("willEndEventAtUtc", &S::WillEndEventAtUtc), Field("willFinishAtUtc", &S::WillFinishAtUtc),
                      Field("startedEventAtUtc", &S::StartedEventAtUtc));
  }
};

struct MultiplayerEventCommands {
  template <class TPlayerState>
  static CommonEngineCommandRequest CreatePlayerUpdateCommand(const TPlayerState& state) {
    return {.Command = CommandName::UpdateParticipantState,
            .Payload = ByteArrayPayload(BytePayloadUtil::ToJson(state))};
  }
};
using HappeningsCommands = MultiplayerEventCommands;

}  // namespace vexmo::multiplayer
