#pragma once

#include <set>
#include <string>

#include "connector/records/Multiplayer.h"
#include "multiplayer/engine/IMultiplayerGameState.h"

namespace vexmo::multiplayer {

// Parsed states by the server's digest of them, so that equal states are one object; and the merge of a state's news.
class MultiplayerGameStateUtils {
 public:
  static GameStatePtr ParseGameState(std::string_view text);
  static GameStatePtr LoadGameState(const connector::MultiplayerRoom& room);  // none without a text

  static void CacheGameState(const std::string& digest, GameStatePtr state);
  static GameStatePtr GetCachedGameState(const std::string& digest);
  static void KeepOnly(const std::set<std::string>& digests);
  static void ClearCache();

  // The source holds only what is new since the base; afterwards it holds the whole state.
  static void MergeRoomStates(const connector::MultiplayerRoom& base, connector::MultiplayerRoom& source);
};

}  // namespace vexmo::multiplayer
