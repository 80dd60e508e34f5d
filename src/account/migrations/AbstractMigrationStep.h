#pragma once

#include "account/migrations/Version.h"
#include "account/state/VexmoUserStateMethods.h"

namespace vexmo::account {

// Brings what an older client stored up to the client of this version. Whoever runs it saves.
class AbstractMigrationStep : public DataAsset {
 public:
  virtual account::Version Version() const = 0;
  virtual void Migrate(VexmoUserStateMethods& states) = 0;
};

}  // namespace vexmo::account
