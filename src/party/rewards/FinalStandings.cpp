#include "party/rewards/FinalStandings.h"

#include "multiplayer/game/RefreshService.h"
#include "services/time/CommonHelper.h"

namespace vexmo::party {

using multiplayer::RefreshService;

namespace {

constexpr double Patience = 10;  // seconds

bool AreKnown(const ui::TimedEvent& event) {
  const TimeSpan age = Clock::UtcNow() - RefreshService::Instance().LastSuccessfulRefreshResult();
  return age < services::CommonHelper::GetCurrentServerTime() - event.GetAdjustedEndDateTime();
}

Routine Refresh(std::shared_ptr<const ui::TimedEvent> event, Promise<> known) {
  RefreshService::Instance().Refresh(true);
  co_await Until(
      [event, end = Clock::SinceStart() + Patience] { return AreKnown(*event) || Clock::SinceStart() > end; });
  AreKnown(*event) ? known.Resolve() : known.Reject(std::runtime_error("the server doesn't answer"));
}

}  // namespace

Promise<> AwaitFinalStandings(std::shared_ptr<const ui::TimedEvent> event) {
  const Promise<> known("final standings");
  known.OnSettled([](const std::exception_ptr&) {});  // a refusal is nothing to report
  if (AreKnown(*event))
    known.Resolve();
  else
    RefreshService::Instance().StartRoutine(Refresh(std::move(event), known));
  return known;
}

}  // namespace vexmo::party
