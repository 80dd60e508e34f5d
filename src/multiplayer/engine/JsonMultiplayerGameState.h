/*
 * Gives the members inherited from IMultiplayerGameState their JSON names in one table, from which
 * a state is both read and written.
 */
#pragma once

#include <string>
#include <string_view>

#include "multiplayer/engine/IMultiplayerGameState.h"

namespace vexmo::multiplayer {

// A state as the text that a room carries.
class JsonMultiplayerGameState : public IMultiplayerGameState {
 public:
  JsonMultiplayerGameState() = default;
  // Copies the base part, so that any kind of state can be written as text.
  explicit JsonMultiplayerGameState(const IMultiplayerGameState& state) : IMultiplayerGameState(state) {}

  static GameStatePtr FromJson(std::string_view text);  // the whole state, or an exception
  std::string ToJson() const;

  static constexpr auto Fields() {
    using S = JsonMultiplayerGameState;
    // These names are the format of the text in both directions: after a rename, texts written
    // before would no longer match.
    return FieldTable(Field("gameMetadata", &S::_metadata), Field("dictionaryState", &S::_genericState),
                      Field("byteState", &S::_state), Field("commandInvocationStack", &S::_stack),
                      Field("participantStates", &S::_participantStates));
  }
};

void ReadJson(const Json& json, CommonGameMetadata& metadata);
void WriteJson(Json& json, const CommonGameMetadata& metadata);

}  // namespace vexmo::multiplayer
