/*
 * Settles a promise once the last successful refresh is recent enough, asking for a new one only
 * if it isn't, and rejects it when ten seconds pass without success.
 */
#include "party/rewards/FinalStandings.h"

#include "multiplayer/game/RefreshService.h"
#include "services/time/CommonHelper.h"

namespace vexmo::party {

using multiplayer::RefreshService;

namespace {

constexpr double Patience = 10;  // seconds

Routine Refresh(std::function<bool()> areKnown, Promise<> known) {
  RefreshService::Instance().Refresh(true);
  co_await Until(
      [areKnown, end = Clock::WatchedTime() + Patience] { return areKnown() || Clock::WatchedTime() > end; });
  // Checked once more, as the wait also ends when the time runs out.
  areKnown() ? known.Resolve() : known.Reject(std::runtime_error("the server doesn't answer"));
}

}  // namespace

Promise<> AwaitRooms(std::function<TimeSpan()> mostAge) {
  const Promise<> known("rooms");
  known.OnSettled([](const std::exception_ptr&) {});  // a refusal is nothing to report
  // The allowed age is computed anew at every check, because it can grow: 30 s after the end of an
  // event, a refresh less than 30 s old came after that end.
  const auto areKnown = [mostAge] {
    return Clock::UtcNow() - RefreshService::Instance().LastSuccessfulRefreshResult() < mostAge();
  };
  if (areKnown())
    known.Resolve();
  else
    RefreshService::Instance().StartRoutine(Refresh(areKnown, known));
  return known;
}

Promise<> AwaitFinalStandings(std::shared_ptr<const ui::TimedEvent> event) {
  return AwaitRooms(
      [event] { return services::CommonHelper::GetCurrentServerTime() - event->GetAdjustedEndDateTime(); });
}

}  // namespace vexmo::party
