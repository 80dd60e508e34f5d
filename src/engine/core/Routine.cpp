#include "engine/core/Routine.h"

#include <algorithm>

#include "engine/core/Guarded.h"
#include "engine/core/ProcessWide.h"

namespace vexmo {

struct RoutineHandle::Run {
  std::optional<Routine> routine;
  const Owner* owner;
  std::optional<std::weak_ptr<const char>> life;
  std::string origin;
  bool isStepping = false;
  bool isStopped = false;

  void Stop() {
    isStopped = true;
    if (!isStepping) routine.reset();
  }

  void Step(const Frame& frame) {
    if (isStepping || isStopped) return;
    if (life && life->expired()) return Stop();
    isStepping = true;
    Guarded(origin, [&] {
      if (!routine->Step(frame)) return;
      isStopped = true;
      routine->Rethrow();
    });
    isStepping = false;
    if (isStopped) routine.reset();
  }
};

namespace {
struct Runs {
  std::vector<std::shared_ptr<RoutineHandle::Run>> all;
};
}  // namespace

bool RoutineHandle::IsRunning() const {
  const auto run = _run.lock();
  return run && !run->isStopped;
}

void RoutineHandle::Stop() {
  if (const auto run = _run.lock()) run->Stop();
}

RoutineHandle Routines::Start(Routine routine, const Owner* owner, std::string origin) {
  auto run = std::make_shared<RoutineHandle::Run>();
  run->routine.emplace(std::move(routine));
  run->owner = owner;
  if (owner) run->life = owner->Life();
  run->origin = std::move(origin);
  ProcessWide<Runs>().all.push_back(run);
  run->Step(CurrentFrame());
  RoutineHandle handle;
  handle._run = run;
  return handle;
}

void Routines::StopAllOf(const Owner* owner) {
  for (const auto& run : std::vector(ProcessWide<Runs>().all))
    if (run->owner == owner) run->Stop();
}

void Routines::Step(const Frame& frame) {
  auto& runs = ProcessWide<Runs>().all;
  for (const auto& run : std::vector(runs)) run->Step(frame);
  std::erase_if(runs, [](const auto& run) { return run->isStopped; });
}

}  // namespace vexmo
