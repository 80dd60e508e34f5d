/*
 * Teaches a walk to set the progress of the single mode and to use up its free tries. Both steps
 * first wait in Service until the mode is enabled and ongoing, and fail when that takes too long.
 */
#include "solo/single/SingleModeService.h"
#include "walks/Walk.h"

namespace vexmo::walks {

namespace {

using solo::SingleModeService;

SingleModeService& Service(Walk& walk) {
  auto& service = SingleModeService::Instance();
  if (!walk.WaitUntil([&] { return service.IsEnabledAndOngoing(); }))
    throw std::runtime_error("the single mode doesn't run");
  return service;
}

// As if all before it had been won and seen.
void Reach(Walk& walk, int chapter, int level) {
  auto& service = Service(walk);
  auto& progress = service.Progress();
  // Reaching chapter 3, level 5 means 2 completed chapters and 4 completed levels.
  progress.completedChapters = progress.seenCompletedChapters = chapter - 1;
  progress.completedLevels = progress.seenCompletedLevels = level - 1;
  service.Save();
}

void UseTriesUpTo(Walk& walk, int left) {
  // Does nothing when no more than `left` tries remain.
  auto& service = Service(walk);
  while (service.GetCurrentFreeRetries() > left) service.FreeTriesController().RegisterFreeTryUse();
}

const Steps registered([](Walk& walk) {
  walk.Teach("reach", [&walk](const Step& step) { Reach(walk, int(step.Number(1)), int(step.Number(2))); });
  walk.Teach("tries", [&walk](const Step& step) { UseTriesUpTo(walk, int(step.Number(1))); });
});

}  // namespace

}  // namespace vexmo::walks
