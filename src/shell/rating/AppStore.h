#pragma once

#include "engine/objects/DataAsset.h"

namespace vexmo::shell {

// Where players get the newest version of the game.
class AppStore : public DataAsset {
 public:
  std::string Address;  // of the game's page there; empty while it is in no store

  static constexpr auto Fields() { return FieldTable(Field("address", &AppStore::Address)); }
};

}  // namespace vexmo::shell
