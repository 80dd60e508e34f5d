#pragma once

#include <cstdint>
#include <string>

#include "engine/data/Fields.h"

namespace vexmo::events {

// What a player has in one event. It lies in the event's room, and is always sent whole.
struct EventPlayerState {
  int Score = 0;
  int Highscore = 0;       // of a single game
  int64_t NextEnergy = 0;  // when it comes, in ticks
  int NrEnergy = 0;        // without what has come since
  int StaggeredPurchaseCostIndex = 0;
  int64_t CostIndexResetTimestamp = 0;
  std::string CustomState = "{}";  // the meta's own, as JSON
  bool Claimed = false;

  bool operator==(const EventPlayerState&) const = default;

  // Does what led from one state to the other, a single save.
  void Redo(const EventPlayerState& from, const EventPlayerState& to);

  static constexpr auto Fields() {
    using S = EventPlayerState;
    return FieldTable(Field("Score", &S::Score), Field("Highscore", &S::Highscore), Field("NextEnergy", &S::NextEnergy),
                      Field("NrEnergy", &S::NrEnergy),
                      Field("StaggeredPurchaseCostIndex", &S::StaggeredPurchaseCostIndex),
                      Field("CostIndexResetTimestamp", &S::CostIndexResetTimestamp),
                      Field("CustomState", &S::CustomState), Field("Claimed", &S::Claimed));
  }
};

}  // namespace vexmo::events
