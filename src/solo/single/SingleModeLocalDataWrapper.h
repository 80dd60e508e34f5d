#pragma once

#include "engine/data/Fields.h"

namespace vexmo::solo {

struct SingleModeLocalData {
  int64_t LastActive = 0;  // a packed local time: the last start of a level

  static constexpr auto Fields() { return FieldTable(Field("LastActive", &SingleModeLocalData::LastActive)); }
};

// What this device remembers of the single mode, for the reminder to come back.
class SingleModeLocalDataWrapper {
 public:
  SingleModeLocalDataWrapper();

  SingleModeLocalData LocalData;

  void Save() const;
  void SetActiveInSolo();
};

}  // namespace vexmo::solo
