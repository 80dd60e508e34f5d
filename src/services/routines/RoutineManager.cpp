/*
 * Starts routines on one shared component that is made on demand.
 */
#include "services/routines/RoutineManager.h"

#include "engine/core/ProcessWide.h"

namespace vexmo::services {

namespace {
struct Host {
  Ref<RoutineManager> instance;
};
}  // namespace

RoutineHandle RoutineManager::Start(Routine routine) {
  auto& instance = ProcessWide<Host>().instance;
  // Empty before the first use and again once the object has been destroyed.
  if (!instance) instance = &GameObject::Make("_Routiner").AddComponent<RoutineManager>();
  return instance->StartRoutine(std::move(routine));
}

}  // namespace vexmo::services
