/*
 * Holds one shared value and decides at each request whether to hand it out again or to call the
 * caller's function for a new one. Age counts from the last fetch or overwrite. A fetch that
 * brings nothing leaves the old value in place, so a caller can get one older than the limit, or
 * null.
 */
#pragma once

#include <functional>
#include <memory>

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/core/TypeName.h"

namespace vexmo::services {

// Keeps one value, which takes a while to make, for some seconds.
template <class T>
class DataCaching {
 public:
  using Value = std::shared_ptr<T>;

  explicit DataCaching(float refreshLimitSeconds, std::string tag = "")
      : _tag(std::move(tag)), _refreshLimitSeconds(refreshLimitSeconds) {}

  bool HasCachedData() const { return _cachedData != nullptr; }

  // None when there is nothing to be had.
  Value Get(bool forceRefresh, const std::function<Value()>& refresh) {
    if (!refresh) {
      Warn(" - <color=#FF9900>The refreshDelegate is null, will try to return from cache</color>");
      if (!HasCachedData()) Warn(" - <color=#FF9900>The refreshDelegate was null and there's no cached data</color>");
      return _cachedData;
    }
    // With a limit of 30 and a fetch at second 100, requests before second 130 get the cached
    // value; at 130 the function is called again.
    if (HasCachedData() && !forceRefresh && Clock::SinceStart() - _lastRefresh < _refreshLimitSeconds) {
      Note(" - Returning from <color=#00ff00>cache</color>");
      return _cachedData;
    }
    Note(" - Fetching <color=yellow>new data</color>");
    // Set before the call, so a fetch that yields null starts a new period too: an old value is
    // then served for another full limit, while an empty cache is fetched again at the next
    // request.
    _lastRefresh = Clock::SinceStart();
    if (Value fresh = refresh()) {
      Note(" - <color=#00ff00>Cache updated</color>");
      return _cachedData = std::move(fresh);
    }
    Warn(" - <color=#FF9900>Got null refreshDelegate</color>. Will not update the cache.");
    if (!HasCachedData()) Warn(" - <color=#FF9900>There's no cached data</color>");
    return _cachedData;
  }

  void Overwrite(Value data) {
    _cachedData = std::move(data);
    _lastRefresh = Clock::SinceStart();
    Note(" - <color=yellow>Overwriting with new data</color>");
  }
  void Clear() {
    Note(" - <color=yellow>Cleared</color>");
    _cachedData.reset();
  }
  void Dispose() {
    Note(" - <color=red>Disposed</color>");
    _cachedData.reset();
  }

 private:
  void Warn(const std::string& text) const { Log::Warning("[DataCaching] - " + _tag + text); }
  void Note(const std::string& text) const { Log::Warning("[DataCaching] - " + _tag + "/" + TypeName<T>() + text); }

  std::string _tag;
  Value _cachedData;
  double _lastRefresh = 0;
  float _refreshLimitSeconds;
};

}  // namespace vexmo::services
