/*
 * Carries a player's changes between two states over to a third one, by letting the state's own
 * type redo them. When nothing has come in between, the new state is returned unchanged.
 */
#include "multiplayer/rules/RebasedState.h"

#include "events/model/EventPlayerState.h"
#include "party/model/PartyPlayerState.h"

namespace vexmo::multiplayer {

namespace {

template <class State>
std::string Redo(const std::string& from, const std::string& to, const std::string& onto) {
  State state = FromText<State>(onto);
  // An empty from means that the player had no state yet, so the changes are counted from a
  // default one.
  state.Redo(from.empty() ? State() : FromText<State>(from), FromText<State>(to));
  return ToText(state);
}

}  // namespace

std::string RebasedState(const std::string& from, const std::string& to, const std::string& onto) {
  if (onto == from || onto.empty()) return to;
  const Json state = ParseJson(to, "a player's state");
  // The type is told by a key of the new state alone; the other two texts are then read as that
  // same type. With neither key, the new state simply wins.
  if (state.contains("Attempts")) return Redo<party::PartyPlayerState>(from, to, onto);
  if (state.contains("CustomState")) return Redo<events::EventPlayerState>(from, to, onto);
  return to;
}

}  // namespace vexmo::multiplayer
