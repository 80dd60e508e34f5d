/*
 * Runs loading, checking and showing for the formats that are loaded ahead, and leaves the
 * network's calls to the subclass.
 */
#include "ads/units/PreloadedAdUnit.h"

namespace vexmo::ads {

bool PreloadedAdUnit::IsReady() const {
  if (!RequireInitialized("IsReady")) return false;
  const bool isReady = IsAvailable();
  Note(isReady ? "IsReady: True" : "IsReady: False");
  return isReady;
}

void PreloadedAdUnit::Load() {
  if (!RequireInitialized("Load")) return;
  // The placement of the last show must not stick to the events of this load.
  _placement.clear();
  Note("Loading");
  Request();
}

bool PreloadedAdUnit::TryShow(const std::string& placement) {
  if (!BeginShowing(placement)) return false;
  if (!IsReady()) {
    Warn("TryShow - Not ready - " + placement);
    return false;
  }
  Note("Showing - " + placement);
  // Has to be set before Show, because the subclasses read it there and their handlers report it.
  _placement = placement;
  Show();
  return true;
}

}  // namespace vexmo::ads
