/*
 * Fetches the rooms through MultiplayerMethods, one request at a time, and tells the outcome by
 * promise and broadcast. Refresh answers from the current result, refuses, or hands over to Start,
 * whose answer arrives in OnRefreshed. A refusal that must be made up for sets _isRefreshDue,
 * which OnRefreshed or EnableRefresh later turns into a forced refresh. Each start also sets the
 * timer anew, so that a refresh follows after two quiet minutes.
 */
#include "multiplayer/game/RefreshService.h"

#include "backend/Vantor.h"
#include "duel/lists/ClassicRefreshResultExtensions.h"
#include "engine/core/Clock.h"
#include "multiplayer/client/MultiplayerMethods.h"
#include "services/bus/Broadcaster.h"
#include "tracking/CrashReportModule.h"
#include "tracking/Tracking.h"

namespace vexmo::multiplayer {

using services::Broadcaster;
using tracking::CrashReportModule;

namespace {

// In seconds.
constexpr double Forced = -1;
constexpr double UsualWindow = 30;
constexpr double SlowRefresh = 60;  // what took longer is old when it comes
constexpr double Interval = 120;

}  // namespace

RefreshService& RefreshService::Instance() { return Assets::Named<RefreshService>("RefreshService"); }

Routine RefreshService::Initialize() {
  Resolve();
  co_return;
}

void RefreshService::Dispose() {
  // Without a last call the elapsed time counts as infinite, so the next refresh isn't answered
  // from the current result.
  _lastRefreshCall.reset();
  _lastRefreshResult = _lastSuccessfulRefreshResult = {};
  _isRefreshing = _isRefreshDue = false;
}

Promise<RefreshResultPtr> RefreshService::Refresh(bool forceRefresh) {
  // The elapsed time is never below -1, so a forced call passes the window test. An unforced one
  // 10 seconds after the last start gets the current result.
  return Refresh(forceRefresh ? Forced : UsualWindow);
}

Promise<RefreshResultPtr> RefreshService::Refresh(double cacheRefreshDelay) {
  const Promise<RefreshResultPtr> promise("refresh");
  promise.OnSettled([](const std::exception_ptr&) {});  // a refusal is nothing to report
  if (!MultiplayerMethods::Instance()) {
    promise.Reject(std::runtime_error("Application closing"));
  } else if (_isRefreshing) {
    // The |= keeps the mark of an earlier forced call when an unforced one follows.
    _isRefreshDue |= cacheRefreshDelay < 0;  // its answer may be older than the news that is asked for
    backend::Vantor::Instance()->QueueExecutor().RetryNow();
    promise.Reject(std::runtime_error("Already refreshing"));
  } else if (SecondsSinceLastCall() < cacheRefreshDelay) {
    promise.Resolve(GetCurrentRefreshResult());
  } else if (!_refreshEnabled) {
    // Unlike during a running refresh, an unforced call is remembered here too.
    _isRefreshDue = true;
    promise.Reject(std::runtime_error("Refreshing paused"));
  } else {
    Start(promise);
  }
  return promise;
}

void RefreshService::Start(const Promise<RefreshResultPtr>& promise) {
  // Set before the broadcast, so that a listener that asks for a refresh is refused and no second
  // request starts.
  _isRefreshing = true;
  _lastRefreshCall = Clock::SinceStart();
  ScheduleRefresh();
  Guarded("refresh", [] { Broadcaster::Publish(RefreshRoomsStarted{}); });  // or no refresh would ever follow
  CrashReportModule::Log("Refresh=started");
  MultiplayerMethods::Instance()->Refresh(
      {this, [this, promise](const CorvelResult<RefreshResultPtr>& result) { OnRefreshed(result, promise); }});
}

void RefreshService::OnRefreshed(const CorvelResult<RefreshResultPtr>& result,
                                 const Promise<RefreshResultPtr>& promise) {
  _lastRefreshResult = Clock::UtcNow();
  // Cleared before the promise settles and the broadcasts go out, so that whoever hears of the
  // result can start a new refresh.
  _isRefreshing = false;
  // Taken before anyone is told, since a refresh started by a listener would move the time of the
  // last call.
  const double duration = SecondsSinceLastCall();
  if (result.HasError()) {
    const std::runtime_error report("Refresh=failed - error: " + result.Error());
    CrashReportModule::Log(report.what());
    CrashReportModule::LogException(report);
    promise.Reject(std::runtime_error(result.Error()));
    Broadcaster::Publish(RefreshRoomsFailed{});
  } else {
    _lastSuccessfulRefreshResult = _lastRefreshResult;
    promise.Resolve(GetCurrentRefreshResult());
    BroadcastRefreshResult();
    CrashReportModule::Log("Refresh=completed");
    tracking::Tracking::TrackRefreshTime(duration);
  }
  // The exchange stands first, so the mark is cleared whatever the duration. An answer after 75
  // seconds leads to another refresh, even if it was an error. Should refreshing be paused by now,
  // the forced call sets the mark again and nothing is lost.
  if (std::exchange(_isRefreshDue, false) || duration > SlowRefresh) Refresh(Forced);
}

void RefreshService::EnableRefresh(bool enable) {
  const bool wasEnabled = std::exchange(_refreshEnabled, enable);
  // The exchange comes last, so that only the real end of a pause uses up the mark; a repeated
  // enable leaves it alone.
  if (enable && !wasEnabled && std::exchange(_isRefreshDue, false)) {
    Log::Information("+ + + _refreshRejectedwhileRefreshingPaused = true, will force refresh now");
    Refresh(Forced);
  } else if (!_timer.IsPending()) {
    // The timer isn't set again when the refresh that it asked for was refused, so it may have to
    // be restarted here.
    ScheduleRefresh();
  }
}

void RefreshService::ScheduleRefresh() {
  _timer.Cancel();
  const auto refresh = [this] {
    // After a logout the request would wait for the next player, and keep out the refresh that they ask for.
    const auto* client = MultiplayerMethods::Instance();
    // Waits another interval without asking, for as long as no user is logged in.
    if (client && client->GetSelfUserId() == 0) return ScheduleRefresh();
    Refresh(Forced);
  };
  _timer = DelayedCall::After(Interval, {this, refresh});
}

double RefreshService::SecondsSinceLastCall() const {
  return _lastRefreshCall ? Clock::SinceStart() - *_lastRefreshCall : std::numeric_limits<double>::infinity();
}

RefreshResultPtr RefreshService::GetCurrentRefreshResult() const {
  const auto* client = MultiplayerMethods::Instance();
  return client ? client->CurrentRefreshResult() : nullptr;
}

void RefreshService::ReplaceRoomInCurrentRefresh(RoomPtr room) {
  auto* client = MultiplayerMethods::Instance();
  if (client && room) client->ReplaceRoomInCurrentRefresh(room);
}

void RefreshService::BroadcastRefreshResult() {
  // Without a result nothing is said. The filtered cache is cleared ahead of the broadcast,
  // because listeners may ask for their lists at once.
  if (!GetCurrentRefreshResult()) return;
  duel::ClassicRefreshResultExtensions::ClearFilteredCache();
  Guarded("rooms", [] { Broadcaster::Publish(RefreshRoomsCompleted{}); });  // it may be said in the middle of a turn
}

const Register<RefreshService> registered;

}  // namespace vexmo::multiplayer
