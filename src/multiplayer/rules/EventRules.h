#pragma once

#include <optional>
#include <string>

#include "multiplayer/engine/AsyncInvokedCommand.h"

namespace vexmo::multiplayer {

// In the room of an event many players keep a state each, and the server ends it at a set time.

struct CommandName {
  static constexpr const char* UpdateParticipantState = "update_participant_state";
  static constexpr const char* EndEvent = "end_event";
};

// In milliseconds. For so long the server still takes scores after an event's end.
constexpr int64_t ClocksDifferBy = 5 * 60'000;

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

// A save names the state that it was made from, since another device of the player may have sent one in between. The
// server refuses it when it holds a third one, and tells that.
struct ParticipantStateBase {
  static constexpr const char* Outdated = "outdated state";  // the refusal, described by the state that is held
  static constexpr const char* TooLate = "event over";       // the refusal of a score that came after the end

  std::optional<std::string> MadeFrom;  // in base64, empty for the first one; earlier versions name none

  static constexpr auto Fields() { return FieldTable(Field("madeFrom", &ParticipantStateBase::MadeFrom)); }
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
