/*
 * Collects promises that are rejected before anything listens, and later reports those still
 * without a listener. The delay leaves time to attach a continuation after the rejection.
 */
#include "engine/core/Promise.h"

#include "engine/core/ProcessWide.h"

namespace vexmo {

namespace {

struct Rejections {
  std::vector<std::shared_ptr<promise::StateBase>> watched;
  Event<const std::string&, const std::exception_ptr&> reported;
};

bool IsOwnerGone(const std::exception_ptr& error) {
  try {
    std::rethrow_exception(error);
  } catch (const OwnerGone&) {
    return true;
  } catch (...) {
    return false;
  }
}

}  // namespace

void promise::WatchRejection(std::shared_ptr<StateBase> state) {
  ProcessWide<Rejections>().watched.push_back(std::move(state));
}

Event<const std::string&, const std::exception_ptr&>& UnhandledRejection() {
  return ProcessWide<Rejections>().reported;
}

void ReportUnhandledRejections() {
  // The list is emptied before the loop, so a rejection caused by a handler here waits for the
  // next call instead of changing the list being walked.
  for (const auto& state : std::exchange(ProcessWide<Rejections>().watched, {})) {
    if (state->isHandled || state->isCaught || IsOwnerGone(state->error)) continue;
    if (UnhandledRejection().IsEmpty())
      LogException("promise " + state->name, state->error);
    else
      Guarded("unhandled rejection", [&] { UnhandledRejection()(state->name, state->error); });
  }
}

}  // namespace vexmo
