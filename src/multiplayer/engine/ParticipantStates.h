#pragma once

#include <vector>

#include "multiplayer/engine/ByteArrayPayload.h"
#include "multiplayer/engine/DictionaryGenericPayload.h"

namespace vexmo::multiplayer {

struct CommonParticipantState {
  int64_t UserId = 0;
  DictionaryGenericPayload GenericState;
  ByteArrayPayload State;

  static constexpr auto Fields() {
    using S = CommonParticipantState;
    return FieldTable(Field("userId", &S::UserId), Field("dictionaryState", &S::GenericState),
                      Field("byteState", &S::State));
  }
};

// What each player keeps in a game, in the order of their arrival.
class ParticipantStates {
 public:
  const std::vector<CommonParticipantState>& GetAllParticipantState() const { return _states; }
  const CommonParticipantState* GetParticipantState(int64_t userId) const;
  CommonParticipantState& GetMutableParticipantState(int64_t userId);  // a new user gets an empty one

  static constexpr auto Fields() { return FieldTable(Field("states", &ParticipantStates::_states)); }

 private:
  std::vector<CommonParticipantState> _states;
};

}  // namespace vexmo::multiplayer
