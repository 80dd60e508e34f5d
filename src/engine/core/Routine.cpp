/*
 * Keeps started coroutines in a list of shared runs and steps them on each call of Routines::Step.
 * A run's Step keeps out reentry and exceptions, while Routine::Step resumes the coroutine until a
 * wait isn't ready. Stopping a run in the middle of its step only marks it, and the coroutine is
 * freed when that step returns.
 */
#include "engine/core/Routine.h"

#include <algorithm>

#include "engine/core/Guarded.h"
#include "engine/core/ProcessWide.h"

namespace vexmo {

namespace {
struct Runs {
  std::vector<std::shared_ptr<RoutineHandle::Run>> all;
  const RoutineHandle::Run* stepping = nullptr;  // the innermost, when one starts another
  long lastDrawn = -1;                           // the number of a frame
};
}  // namespace

struct RoutineHandle::Run {
  std::optional<Routine> routine;
  const Owner* owner;
  std::optional<std::weak_ptr<const char>> life;
  std::string origin;
  Until::End end;
  bool isStepping = false;
  bool isStopped = false;

  bool IsOver() const { return isStopped || (life && life->expired()); }

  void Stop() {
    isStopped = true;
    // A coroutine must not be destroyed while it executes, so a step in progress leaves this to
    // its end.
    if (!isStepping) routine.reset();
  }

  void Step(const Frame& frame) {
    if (isStepping) return;
    if (IsOver()) return Stop();
    isStepping = true;
    const Run* const outer = std::exchange(ProcessWide<Runs>().stepping, this);
    bool isWaiting = false;  // it ends, too, when the condition of a wait throws
    Guarded(origin, [&] {
      isWaiting = !routine->Step(frame);
      routine->Rethrow();
    });
    ProcessWide<Runs>().stepping = outer;
    isStepping = false;
    if (!isWaiting || IsOver()) Stop();
  }
};

bool Routine::Step(const Frame& frame) {
  const RoutineHandle::Run* const run = ProcessWide<Runs>().stepping;
  const auto isStopped = [run] { return run && run->IsOver(); };
  while (!_handle.done()) {
    auto& state = _handle.promise();
    // Asked twice, since a routine that this one waits for runs in between.
    if (isStopped() || (state.isReady && !state.isReady(frame))) return false;
    if (isStopped()) return false;
    // Cleared before resuming, since the condition may refer to an awaited object that resuming
    // destroys.
    state.isReady = nullptr;
    _handle.resume();
  }
  return true;
}

void EndOfFrame::await_suspend(Routine::Handle waiting) {
  // A wait begun before frame 7 is drawn remembers 6 and ends in 7; one begun while 7 is drawn
  // ends in 8.
  waiting.promise().isReady = [drawn = ProcessWide<Runs>().lastDrawn](const Frame& frame) {
    return frame.isDrawn && frame.number != drawn;
  };
}

bool RoutineHandle::IsRunning() const {
  const auto run = _run.lock();
  return run && !run->IsOver();
}

void RoutineHandle::Stop() {
  if (const auto run = _run.lock()) run->Stop();
}

RoutineHandle Routines::Start(Routine routine, const Owner* owner, std::string origin, Until::End end) {
  auto run = std::make_shared<RoutineHandle::Run>();
  run->routine.emplace(std::move(routine));
  run->owner = owner;
  if (owner) run->life = owner->Life();
  run->origin = std::move(origin);
  run->end = end;
  ProcessWide<Runs>().all.push_back(run);
  run->Step(CurrentFrame());
  RoutineHandle handle;
  handle._run = run;
  return handle;
}

void Routines::StopAllOf(const Owner* owner, Until::End reason) {
  // Inactive sorts below Destroyed, so the reason Destroyed stops both kinds of run and Inactive
  // only its own.
  for (const auto& run : std::vector(ProcessWide<Runs>().all))
    if (run->owner == owner && run->end <= reason) run->Stop();
}

void Routines::Step(const Frame& frame) {
  if (frame.isDrawn) ProcessWide<Runs>().lastDrawn = frame.number;
  auto& runs = ProcessWide<Runs>().all;
  // Walks a copy, since a step may start a routine and grow the list.
  for (const auto& run : std::vector(runs)) run->Step(frame);
  std::erase_if(runs, [](const auto& run) { return run->isStopped; });
}

}  // namespace vexmo
