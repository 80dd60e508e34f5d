/*
 * Holds the records that travel in dictionary payloads, in the shared room state and in the search
 * for a recording. Each lists its members under the names used outside the program, so a changed
 * name here no longer matches what the other side reads and writes.
 */
#pragma once

#include <vector>

#include "engine/data/Fields.h"

namespace vexmo::multiplayer {

struct SubmitRoundDictionaryPayload {
  int RoundIndex = 0;
  double Score = 0;

  static constexpr auto Fields() {
    using P = SubmitRoundDictionaryPayload;
    return FieldTable(Field("roundIndex", &P::RoundIndex), Field("score", &P::Score));
  }
};

struct InviteToGameDictionaryPayload {
  std::vector<int64_t> Invitees;

  static constexpr auto Fields() { return FieldTable(Field("invitees", &InviteToGameDictionaryPayload::Invitees)); }
};

// Who declines isn't in here: that is the invoker of the command.
struct DeclineGameDictionaryPayload {
  int64_t Inviter = 0;

  static constexpr auto Fields() { return FieldTable(Field("inviter", &DeclineGameDictionaryPayload::Inviter)); }
};

// The player is named here because the server sends this command, so the invoker doesn't tell who
// ran out of time.
struct TimeoutRoundPlayerDictionaryPayload {
  int RoundIndex = 0;
  int64_t UserId = 0;

  static constexpr auto Fields() {
    using P = TimeoutRoundPlayerDictionaryPayload;
    return FieldTable(Field("roundIndex", &P::RoundIndex), Field("userId", &P::UserId));
  }
};

struct RoundBasedDictionaryState {
  int64_t TimeoutAt = 0;
  // Counts from 0, so in a running game it equals the number of rounds that are over.
  int CurrentRoundIndex = 0;

  static constexpr auto Fields() {
    using S = RoundBasedDictionaryState;
    return FieldTable(Field("timeoutAt", &S::TimeoutAt), Field("currentRoundIndex", &S::CurrentRoundIndex));
  }
};

struct RecordingQualityPayload {
  int64_t desiredQuality = 0;
  int64_t maxQualityDeviation = 0;

  static RecordingQualityPayload Create(int64_t desired, int64_t maxDeviation) { return {desired, maxDeviation}; }

  static constexpr auto Fields() {
    using P = RecordingQualityPayload;
    return FieldTable(Field("desiredQuality", &P::desiredQuality),
                      Field("maxQualityDeviation", &P::maxQualityDeviation));
  }
};

}  // namespace vexmo::multiplayer
