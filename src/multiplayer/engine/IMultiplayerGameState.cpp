/*
 * Looks up a parameter by key; an absent key gives nullopt and isn't added to the map.
 */
#include "multiplayer/engine/IMultiplayerGameState.h"

namespace vexmo::multiplayer {

std::optional<std::string> DictionaryParameters::Get(const std::string& key) const {
  const auto found = Values.find(key);
  return found == Values.end() ? std::nullopt : std::optional(found->second);
}

}  // namespace vexmo::multiplayer
