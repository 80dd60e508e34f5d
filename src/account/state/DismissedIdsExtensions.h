#pragma once

#include "account/state/ModeProgress.h"

namespace vexmo::account {

// The finished games that the player has cleared from the home page. Who changes them saves the document.
struct DismissedIdsExtensions {
  static bool HasDismissed(const DismissedIds& ids, const std::string& id) { return ids.Dismissed.contains(id); }
  static int Count(const DismissedIds& ids) { return int(ids.Dismissed.size()); }

  // These two are true when they have changed something.
  static bool TryAddToDismissed(DismissedIds& ids, const std::string& id) {
    return !id.empty() && ids.Dismissed.insert(id).second;
  }
  // The first of them: each leaves a note in the document for two weeks, and there may be those of years.
  static bool ClearIdsNotInList(DismissedIds& ids, const std::set<std::string>& kept) {
    int left = 20;
    return std::erase_if(ids.Dismissed, [&](const std::string& id) { return !kept.contains(id) && left-- > 0; }) > 0;
  }
};

inline std::string ToString(const ClassicState& state) {
  return "[ClassicModeState] _dismissedRooms: " + std::to_string(DismissedIdsExtensions::Count(state.DismissedRooms));
}

}  // namespace vexmo::account
