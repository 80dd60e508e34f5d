#include "events/model/EventPlayerState.h"

#include "events/metas/meters/MetersConfig.h"
#include "events/metas/tiles/TilesCustomPlayerState.h"

namespace vexmo::events {

namespace {

void RedoTiles(EventPlayerState& state, const EventPlayerState& to) {
  auto progress = TilesCustomPlayerState::Parse(state.CustomState);
  progress.Join(TilesCustomPlayerState::Parse(to.CustomState));
  state.CustomState = ToText(progress);
  state.Score = progress.GetFullScore();
}

// The score is that of the meter which is being filled.
void RedoMeters(EventPlayerState& state, const EventPlayerState& to) {
  auto progress = FromText<MetersCustomPlayerState>(state.CustomState);
  const auto played = FromText<MetersCustomPlayerState>(to.CustomState);
  const auto reached = [](const MetersCustomPlayerState& meters, const EventPlayerState& with) {
    return std::tuple(meters.CurrentMeterIndex, meters.CurrentMeterScore, with.Highscore);
  };
  if (reached(played, to) > reached(progress, state)) {
    state.Score = to.Score;
    state.Highscore = to.Highscore;
  }
  progress.Join(played);
  state.CustomState = ToText(progress);
}

}  // namespace

void EventPlayerState::Redo(const EventPlayerState& from, const EventPlayerState& to) {
  // The time of the next energy moves on only when one is used that had come back since.
  if (to.NextEnergy == from.NextEnergy) {
    NrEnergy = std::max(0, NrEnergy + to.NrEnergy - from.NrEnergy);
  } else if (to.NextEnergy > NextEnergy) {
    NrEnergy = to.NrEnergy;
    NextEnergy = to.NextEnergy;
  }
  Claimed |= to.Claimed;

  const Json progress = ParseJson(to.CustomState, "a meta's state");
  if (progress.contains("CategoryIndices")) return RedoTiles(*this, to);
  if (progress.contains("CurrentMeterIndex")) return RedoMeters(*this, to);
  // The daily quiz counts in the player's document, where the tiers of all devices add up.
  const bool isCounted = progress.contains("TiersWon");
  Score = isCounted ? std::max(Score, to.Score) : Score + to.Score - from.Score;
  if (to.CustomState != from.CustomState) CustomState = to.CustomState;
}

}  // namespace vexmo::events
