#pragma once

#include <cstdint>

#include "engine/data/Fields.h"

namespace vexmo::party {

// What a player has achieved in one party. It lies in the room, where other devices play opponents from it.
struct PartyPlayerState {
  int64_t Score = 0;
  float CorrectRatio = 0;  // the mean of all rounds
  float TimeRatio = 0;     // likewise, each round weighted by its correct answers
  int64_t Attempts = 0;
  int Level = 0;

  void GameCompleted(int score, float correctRatio, float timerRatio);
  // Adds the round that led from one state to the other.
  void Redo(const PartyPlayerState& from, const PartyPlayerState& to);

  static constexpr auto Fields() {
    using S = PartyPlayerState;
    return FieldTable(Field("Score", &S::Score), Field("CorrectRatio", &S::CorrectRatio),
                      Field("TimeRatio", &S::TimeRatio), Field("Attempts", &S::Attempts), Field("Level", &S::Level));
  }
};

// Between 0 and 1, whatever it was.
float ToRatio(float value);

}  // namespace vexmo::party
