#pragma once

#include "account/migrations/AbstractMigrationStep.h"

namespace vexmo::account {

// The single mode starts anew with its second design.
class Migration_1_17_0_SingleModeV2Reset : public AbstractMigrationStep {
 public:
  account::Version Version() const override { return {1, 17, 0}; }
  void Migrate(VexmoUserStateMethods& states) override;
};

}  // namespace vexmo::account
