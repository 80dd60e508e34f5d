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
      : RefreshIntervalSeconds(refreshIntervalSeconds), _tag("[CacheManager] - " + std::move(tag)) {}

  double RefreshIntervalSeconds;  // from the start of one refresh to the next
  bool IsTimeToRefresh() const { return Clock::SinceStart() - _lastRefresh >= RefreshIntervalSeconds; }

  // Without `refresh` there is only the cache. An empty answer is passed on but not cached.
  Promise<T> Get(const std::function<Promise<T>()>& refresh, const std::function<std::optional<T>()>& cached,
                 const std::function<void(const T&)>& update, bool force = false) {
    if (_pending && _pending->IsPending()) return *_pending;
    std::optional<T> known = cached ? cached() : std::nullopt;
    const bool isKnown = known && !IsEmpty(*known);
    if (!refresh) {
      if (isKnown) return Promise<T>::Resolved(std::move(*known));
      return Promise<T>::Rejected(
          std::runtime_error(_tag + " - The refreshPromise is null and there's no cached data"));
    }
    if (isKnown && !force && !IsTimeToRefresh()) return Promise<T>::Resolved(std::move(*known));

    _lastRefresh = Clock::SinceStart();
    _pending =
        refresh()
            .Then(this,
                  [this, update](const T& value) {
                    if (IsEmpty(value))
                      Log::Warning("{} - Got null or empty list from the refreshPromise. Will not update the cache",
                                   _tag);
                    else if (update)
                      update(value);
                  })
            .Catch(this, [this](const std::exception& error) {
              Log::Error("{} - Got an exception: {}", _tag, error.what());
            });
    return *_pending;
  }
  // The same with a persisted asset for a cache.
  Promise<T> Get(const std::function<Promise<T>()>& refresh, PersistedData<T>& data, bool force = false) {
    return Get(
        refresh, [&data] { return data.IsSet() ? std::optional(*data.Get()) : std::nullopt; },
        [&data](const T& value) { data.Set(value); }, force);
  }
  // Nobody joins the refresh that is under way any more.
  void Dispose() { _pending.reset(); }

 private:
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
