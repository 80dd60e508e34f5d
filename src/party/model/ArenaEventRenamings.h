#pragma once

#include <string>
#include <vector>

#include "engine/data/Fields.h"

namespace vexmo::party {

// The medals won under the old key count for the new one.
struct ArenaEventRenaming {
  std::string oldKey, newKey;

  static constexpr auto Fields() {
    return FieldTable(Field("oldKey", &ArenaEventRenaming::oldKey), Field("newKey", &ArenaEventRenaming::newKey));
  }
};

// The client property of this name.
struct ArenaEventRenamings {
  std::vector<ArenaEventRenaming> renamings;

  static constexpr auto Fields() { return FieldTable(Field("renamings", &ArenaEventRenamings::renamings)); }
};

}  // namespace vexmo::party
