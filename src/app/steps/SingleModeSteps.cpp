/*
 * Teaches walks to start the single mode once it is enabled and ongoing, and to jump to a chapter
 * and level by rewriting the saved progress.
 */
#include "app/walk/Walk.h"
#include "solo/single/SingleModeService.h"

namespace vexmo::app {

namespace {

using solo::SingleModeService;

void Open(Walk& walk) {
  if (!walk.WaitUntil([] { return SingleModeService::Instance().IsEnabledAndOngoing(); }))
    throw std::runtime_error("the single mode doesn't run");
  SingleModeService::Instance().StartSingleMode("HomeScreen");
}

// As if all before it had been won and seen.
void Reach(int chapter, int level) {
  auto& service = SingleModeService::Instance();
  service.EventConfig();
  auto& progress = service.Progress();
  // Completed counts are one below the place reached: "reach 3 5" stores 2 chapters and 4 levels.
  // The seen counts are set alike, so no completion is left unseen.
  progress.completedChapters = progress.seenCompletedChapters = chapter - 1;
  progress.completedLevels = progress.seenCompletedLevels = level - 1;
  service.Save();
}

const Steps registered([](Walk& walk) {
  walk.Teach("open single-mode", [&walk](const Step&) { Open(walk); });
  walk.Teach("reach", [](const Step& step) { Reach(int(step.Number(1)), int(step.Number(2))); });
});

}  // namespace

}  // namespace vexmo::app
