#pragma once

#include "engine/core/DelayedCall.h"
#include "multiplayer/client/CorvelResult.h"
#include "multiplayer/game/Messages.h"
#include "multiplayer/rooms/RefreshResult.h"
#include "services/container/AbstractService.h"

namespace vexmo::multiplayer {

// The one door through which the game asks for its rooms anew, and the one voice that says they have changed.
class RefreshService : public services::AbstractService {
 public:
  static RefreshService& Instance();

  // Nobody has to wait for the promise: the bus tells RefreshRoomsStarted, then ...Completed or ...Failed. What is
  // refused during another refresh or a pause is made up for afterwards.
  Promise<RefreshResultPtr> Refresh(bool forceRefresh);         // else a refresh of the last 30 seconds is good enough
  Promise<RefreshResultPtr> Refresh(double cacheRefreshDelay);  // in seconds; -1 forces it
  Promise<RefreshResultPtr> Refresh(int cacheRefreshDelay) { return Refresh(double(cacheRefreshDelay)); }
  // Off while a question is on the screen.
  void EnableRefresh(bool enable);

  RefreshResultPtr GetCurrentRefreshResult() const;  // none without a hub
  void ReplaceRoomInCurrentRefresh(RoomPtr room);    // says nothing
  void BroadcastRefreshResult();

  bool IsRefreshing() const { return _isRefreshing; }
  // When the last answer came, in UTC; DateTime() before the first.
  DateTime LastRefreshResult() const { return _lastRefreshResult; }
  DateTime LastSuccessfulRefreshResult() const { return _lastSuccessfulRefreshResult; }

 protected:
  Routine Initialize() override;
  void Dispose() override;

 private:
  void Start(const Promise<RefreshResultPtr>& promise);
  void OnRefreshed(const CorvelResult<RefreshResultPtr>& result, const Promise<RefreshResultPtr>& promise);
  void ScheduleRefresh();
  double SecondsSinceLastCall() const;

  std::optional<double> _lastRefreshCall;  // by the steady clock, since the device's may be set back
  DateTime _lastRefreshResult, _lastSuccessfulRefreshResult;
  DelayedCall _timer;
  bool _isRefreshing = false;
  bool _refreshEnabled = true;
  bool _isRefreshDue = false;  // one was asked for that couldn't start
};

}  // namespace vexmo::multiplayer
