/*
 * Keeps scheduled calls in one process-wide list that alone owns them between steps, while handles
 * only watch their entry. Cancelling marks an entry; Step gathers what is due, makes the calls in
 * order of their due times and erases finished entries last. So callbacks may schedule and cancel
 * others.
 */
#include "engine/core/DelayedCall.h"

#include <algorithm>
#include <vector>

#include "engine/core/Guarded.h"
#include "engine/core/ProcessWide.h"

namespace vexmo {

struct DelayedCall::Entry {
  Action<> call;
  TimeKind time;
  double due;
  double interval;  // below 0: once
  long madeIn;
  bool isOver = false;

  static std::vector<std::shared_ptr<Entry>>& All() {
    struct Entries {
      std::vector<std::shared_ptr<Entry>> all;
    };
    return ProcessWide<Entries>().all;
  }
};

DelayedCall DelayedCall::After(double seconds, Action<> call, TimeKind time) {
  // A negative interval marks a call made once.
  return Every(seconds, -1, std::move(call), time);
}

DelayedCall DelayedCall::Every(double seconds, double interval, Action<> call, TimeKind time) {
  const Frame& now = CurrentFrame();
  DelayedCall handle;
  handle._entry = Entry::All().emplace_back(
      std::make_shared<Entry>(Entry{std::move(call), time, TimeOf(now, time) + seconds, interval, now.number}));
  return handle;
}

void DelayedCall::Cancel() {
  if (const auto entry = _entry.lock()) entry->isOver = true;
}

bool DelayedCall::IsPending() const {
  const auto entry = _entry.lock();
  return entry && !entry->isOver && !entry->call.IsGone();
}

void DelayedCall::CancelAllOf(const Owner* owner) {
  for (const auto& entry : Entry::All())
    if (entry->call.IsOf(owner)) entry->isOver = true;
}

void DelayedCall::Step(const Frame& frame) {
  auto& entries = Entry::All();
  // Own references, since a callback may schedule another call and so move the list's storage.
  std::vector<std::shared_ptr<Entry>> due;
  for (const auto& entry : entries)
    if (frame.number > entry->madeIn && TimeOf(frame, entry->time) >= entry->due) due.push_back(entry);
  std::stable_sort(due.begin(), due.end(), [](const auto& a, const auto& b) { return a->due < b->due; });
  for (const auto& entry : due) {
    // An earlier call of this step may have cancelled it.
    if (entry->isOver) continue;
    entry->isOver = entry->interval < 0;
    // It keeps its beat, however late the frames come; calls that were missed altogether aren't made up for.
    entry->due += entry->interval;
    // With interval 2, due 10 and now 15, 12 has passed too, so the next is due at 17.
    if (const double now = TimeOf(frame, entry->time); entry->due <= now) entry->due = now + entry->interval;
    Guarded("delayed call", [&] { entry->call(); });
  }
  std::erase_if(entries, [](const auto& entry) { return entry->isOver || entry->call.IsGone(); });
}

}  // namespace vexmo
