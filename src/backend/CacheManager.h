#pragma once

#include <functional>
#include <limits>
#include <optional>
#include <string>

#include "backend/PersistedData.h"
#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/core/Promise.h"

namespace vexmo::backend {

// Answers from a cache as long as that is fresh, else fetches anew. Whoever asks meanwhile gets the same promise.
template <class T>
class CacheManager : public Owner {
 public:
  static constexpr double DefaultRefreshInterval = 10;

  explicit CacheManager(std::string tag, double refreshIntervalSeconds = DefaultRefreshInterval)
      : RefreshIntervalSeconds(refreshIntervalSeconds), _tag(std::move(tag)) {}

  double RefreshIntervalSeconds;  // from the start of one refresh to the next
  bool IsTimeToRefresh() const { return Clock::SinceStart() - _lastRefresh >= RefreshIntervalSeconds; }
  bool IsRefreshing() const { return _pending && _pending->IsPending(); }

  // Without `refresh` there is only the cache. An empty answer is passed on but not cached.
  Promise<T> Get(const std::function<Promise<T>()>& refresh, const std::function<std::optional<T>()>& cached,
                 const std::function<void(const T&)>& update, bool force = false) {
    if (IsRefreshing()) {
      Say(LogLevel::Information, "<color=yellow>Already refreshing, will return the existing pending promise</color>");
      return *_pending;
    }
    std::optional<T> known = cached ? cached() : std::nullopt;
    const bool isKnown = known && !IsEmpty(*known);
    if (refresh && (!isKnown || force || IsTimeToRefresh())) return Refresh(refresh, update);

    if (refresh)
      Say(LogLevel::Information, "Returning from <color=#00FF00>cache</color>");
    else
      Say(LogLevel::Warning, "<color=yellow>The refreshPromise is null, will try to return from cache</color>");
    if (isKnown) return Promise<T>::Resolved(std::move(*known));
    return Promise<T>::Rejected(std::runtime_error(_tag + " - The refreshPromise is null and there's no cached data"));
  }
  // The same with a persisted asset for a cache.
  Promise<T> Get(const std::function<Promise<T>()>& refresh, PersistedData<T>& data, bool force = false) {
    return Get(
        refresh, [&data] { return data.IsSet() ? std::optional(*data.Get()) : std::nullopt; },
        [&data](const T& value) { data.Set(value); }, force);
  }

  // The next one is due, and doesn't wait for the refresh under way: one that a logout dropped would never end.
  void Dispose() {
    Say(LogLevel::Information, "<color=red>Disposed</color>");
    _pending.reset();
    _lastRefresh = -std::numeric_limits<double>::infinity();
  }

 private:
  Promise<T> Refresh(const std::function<Promise<T>()>& refresh, const std::function<void(const T&)>& update) {
    Say(LogLevel::Information, "Fetching <color=yellow>new data</color>");
    _lastRefresh = Clock::SinceStart();
    const Promise<T> refreshed =
        Promise<>::Resolved()
            .Then(refresh)  // what it throws becomes a rejection
            .Then(this, [this, update](const T& value) { Keep(value, update); })
            .Catch(this, [this](const std::exception& error) {
              Say(LogLevel::Error, fmt::format("<color=red>Got an exception: {}</color>", error.what()));
            });
    _pending = refreshed;
    refreshed.OnSettled([tag = _tag](const std::exception_ptr&) { Log::Information("{} - Finished refreshing", tag); });
    return refreshed;
  }

  void Keep(const T& value, const std::function<void(const T&)>& update) const {
    if (IsEmpty(value))
      return Say(LogLevel::Warning,
                 "<color=yellow>Got null or empty list from the refreshPromise</color>. Will not update the cache");
    std::string what = "it";
    if constexpr (Is<std::vector, T>) what = fmt::format("{} entries", value.size());
    Say(LogLevel::Information, "<color=#00FF00>Received the result and cached " + what + "</color>");
    if (update) update(value);
  }

  void Say(LogLevel level, std::string_view text) const {
    Log::Write(level, fmt::format("[CacheManager] - {} - {}", _tag, text));
  }

  static bool IsEmpty(const T& value) {
    if constexpr (requires { value.empty(); })
      return value.empty();
    else if constexpr (requires { value == nullptr; })
      return value == nullptr;
    else
      return false;
  }

  std::string _tag;
  double _lastRefresh = -std::numeric_limits<double>::infinity();
  std::optional<Promise<T>> _pending;
};

}  // namespace vexmo::backend
