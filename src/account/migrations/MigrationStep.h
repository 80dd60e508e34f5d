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

// The single mode starts anew with its second design.
class Migration_1_17_0_SingleModeV2Reset : public AbstractMigrationStep {
 public:
  account::Version Version() const override { return {1, 17, 0}; }
  void Migrate(VexmoUserStateMethods& states) override;
};

}  // namespace vexmo::account
