/*
 * A tick is the real time since startup minus a base kept in one process-wide record, so Reset
 * only moves that base: after Reset(5000) the tick reads about 5000.
 */
#include "services/time/TickUtil.h"

#include "engine/core/Clock.h"
#include "engine/core/Numbers.h"
#include "engine/core/ProcessWide.h"

namespace vexmo::services {

namespace {
struct Base {
  int64_t time = TickUtil::GetRealMsSinceStartup();
};
}  // namespace

int64_t TickUtil::GetRealMsSinceStartup() { return ToInt64(Clock::SinceStart() * 1000); }
int64_t TickUtil::GetCurrentGlobalTick() { return GetRealMsSinceStartup() - ProcessWide<Base>().time; }
void TickUtil::Reset(int64_t passed) { ProcessWide<Base>().time = GetRealMsSinceStartup() - passed; }

}  // namespace vexmo::services
