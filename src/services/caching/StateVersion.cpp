/*
 * Keeps one counter for the whole process; it starts at 0 and each Raise adds one.
 */
#include "services/caching/StateVersion.h"

#include "engine/core/ProcessWide.h"

namespace vexmo::services {

namespace {
struct Version {
  int current = 0;
};
}  // namespace

int StateVersion::Current() { return ProcessWide<Version>().current; }
void StateVersion::Raise() { ++ProcessWide<Version>().current; }

}  // namespace vexmo::services
