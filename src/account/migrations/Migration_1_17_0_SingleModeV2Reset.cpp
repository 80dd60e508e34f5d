/*
 * Sets the single mode's progress back to zero for clients coming from before 1.17.0, without
 * saving it.
 */
#include "account/migrations/AbstractMigrationStep.h"

namespace vexmo::account {

// The single mode starts anew with its second design.
class Migration_1_17_0_SingleModeV2Reset : public AbstractMigrationStep {
 public:
  account::Version Version() const override { return {1, 17, 0}; }

  void Migrate(VexmoUserStateMethods& states) override {
    SingleModeProgress& progress = states.PrivateClientOnlyReadWriteTypeData().SingleModeProgress();
    progress.completedChapters = progress.completedLevels = 0;
    // The seen counts go down with the completed ones; otherwise they would claim more was seen
    // than is completed.
    progress.seenCompletedChapters = progress.seenCompletedLevels = 0;
    progress.freeTries = 0;
    progress.nextFreeTryReplenish = 0;
  }
};

const Register<Migration_1_17_0_SingleModeV2Reset> registered;

}  // namespace vexmo::account
