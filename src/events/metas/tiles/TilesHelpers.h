#pragma once

#include "events/metas/tiles/TilesConfig.h"
#include "events/metas/tiles/TilesCustomPlayerState.h"

namespace vexmo::events {

class EventData;

class TilesHelpers {
 public:
  // From the event's client properties, with the overrides for its league and slot. The event takes over the values
  // for energy and continues.
  static TilesConfig ApplyOverridesAndGetConfig(EventData& event);
  static void Merge(TilesConfig& config, const TilesConfigOverride& override);  // what is missing or null there stays

  // The event score at which one more than so many categories can be unlocked.
  static int GetNeededScoreForXCategories(const TilesConfig& config, int count);
  // Of the present step; from 1 on the next unlock is due.
  static float GetPercentageToNextUnlock(const TilesConfig& config, const TilesCustomPlayerState& state, int score);
};

}  // namespace vexmo::events
