#pragma once

#include "connector/CorvelCache.h"
#include "connector/records/Multiplayer.h"

namespace vexmo::multiplayer {

// Stores the last refresh answer as a list of stubs. Each room has an entry of its own, written only when it changes.
struct MultiplayerRefreshResponseCacheSerializer {
  static void Register(connector::CorvelCache& cache);

  static Json Serialize(const connector::MultiplayerRefreshResponse& answer);
  // Whatever is in the rooms: they are read from their own entries, stamps and all.
  static bool ListTheSame(const connector::MultiplayerRefreshResponse& a,
                          const connector::MultiplayerRefreshResponse& b);
  // Without the rooms whose entry is missing.
  static connector::MultiplayerRefreshResponse Deserialize(const Json& stubs, connector::CorvelCache& cache);
};

}  // namespace vexmo::multiplayer
