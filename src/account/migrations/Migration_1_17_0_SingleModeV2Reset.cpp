#include "account/migrations/Migration_1_17_0_SingleModeV2Reset.h"

namespace vexmo::account {

const RegisterAsset<Migration_1_17_0_SingleModeV2Reset> registered("Migration_1_17_0_SingleModeV2Reset");

void Migration_1_17_0_SingleModeV2Reset::Migrate(VexmoUserStateMethods& states) {
  SingleModeProgress& progress = states.PrivateClientOnlyReadWriteTypeData().SingleModeProgress();
  progress.completedChapters = progress.completedLevels = 0;
  progress.seenCompletedChapters = progress.seenCompletedLevels = 0;
  progress.freeTries = 0;
  progress.nextFreeTryReplenish = 0;
}

}  // namespace vexmo::account
