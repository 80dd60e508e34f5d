/*
 * Gets the happenings for a span of days through a cache, so that repeated requests needn't each
 * reach the server. A request for another start day empties the cache first; then the cache
 * manager gets ListHappenings as the way to fetch, along with the persisted list. Login and
 * TryRefreshData use the same path with the default span, and OnUpdated is raised when the refresh
 * was due.
 */
#include "backend/happenings/HappeningsMethods.h"

#include "engine/core/Clock.h"
#include "services/time/CommonHelper.h"

namespace vexmo::backend {

Promise<std::vector<HappeningData>> HappeningsMethods::RequestListHappenings() {
  return RequestListHappenings(services::CommonHelper::Today(), TimeSpan::FromDays(_searchDurationInDays), false);
}

Promise<std::vector<HappeningData>> HappeningsMethods::RequestListHappenings(DateTime searchStart,
                                                                             TimeSpan searchDuration,
                                                                             bool forceRefresh) {
  // Set at each request, so a changed _refreshIntervalSeconds counts from the next one on.
  _cacheManager.RefreshIntervalSeconds = _refreshIntervalSeconds;
  // Before the server told the time, the days of the last visit may have been asked for.
  if (std::exchange(_searchStart, searchStart) != searchStart) _cacheManager.Dispose();
  // Noted before Get, since the handler runs later, when the cache may no longer be due. A forced
  // refresh ahead of time raises no OnUpdated.
  const bool willUpdateCache = _cacheManager.IsTimeToRefresh();
  return _cacheManager
      .Get([=, this] { return ListHappenings(searchStart, searchDuration); }, *_happeningsPersistedData, forceRefresh)
      .Then(this, [this, willUpdateCache](const std::vector<HappeningData>& happenings) {
        if (willUpdateCache) OnUpdated(happenings);
      });
}

Promise<std::vector<HappeningData>> HappeningsMethods::ListHappenings(DateTime searchStart, TimeSpan searchDuration) {
  connector::ListHappeningsRequest request;
  // Whole seconds: the division drops the rest, so 1999 ms becomes 1.
  request.searchStartEpochSecondsClientTimeZone = searchStart.EpochMilliseconds() / 1000;
  request.clientTimeZoneId = QueueExecutor().TimeZoneId.value_or("UTC");
  // The default of 2 days gives 172800.
  request.searchDurationSeconds = int64_t(searchDuration.TotalSeconds());
  // The order matters: Catch turns a failed request into a runtime_error with the same message,
  // while an InvalidHappeningBaseTypeException from ToHappeningsList arises after it and keeps its
  // type.
  return Send(request)
      .Catch([](const std::exception& error) { throw std::runtime_error(error.what()); })
      .Then(ToHappeningsList);
}

void HappeningsMethods::TryRefreshData() {
  RequestListHappenings().OnSettled([](const std::exception_ptr&) {});  // the cache writes down a failure
}

void HappeningsMethods::OnLogout(bool clearPersistence) {
  _cacheManager.Dispose();  // a request that the logout dropped is never answered
  if (clearPersistence) _happeningsPersistedData->ClearMemoryAndFile();
}

const Register<HappeningsMethods, HappeningsPersistedData> registered;

}  // namespace vexmo::backend
