/*
 * Answers requests for a list from memory while it is fresh, and otherwise through a fetch that
 * the caller supplies. Get picks one of three ways: the pending promise, the cached list or a new
 * Fetch, which stores a non-empty answer and then clears the pending promise. The remaining
 * methods edit the cached list between fetches. The list is shared with those who got it, so edits
 * in place reach them, while a new answer replaces the pointer and leaves them the old list.
 */
#pragma once

#include <algorithm>
#include <memory>
#include <vector>

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/core/Owner.h"
#include "engine/core/Promise.h"

namespace vexmo::services {

// Keeps a list from the server for some seconds. Whoever asks while it is fetched waits for the same answer.
template <class Item>
class PromiseListCaching : public Owner {
 public:
  using List = std::shared_ptr<std::vector<Item>>;  // one for all who ask: later changes show in each
  using Refresh = std::function<Promise<List>()>;

  explicit PromiseListCaching(float refreshLimitSeconds = 3, std::string tag = "")
      : _tag(std::move(tag)), _refreshLimitSeconds(refreshLimitSeconds) {}

  bool IsRefreshing() const { return _refreshPromise.has_value(); }
  bool HasCachedData() const { return !_cachedData->empty(); }
  // Outdated from the limit on: with 3 seconds and a refresh begun at 10.0, the list is fresh at
  // 12.9 and outdated at 13.0.
  bool IsCacheOutdated() const { return !_lastRefresh || Clock::SinceStart() - *_lastRefresh >= _refreshLimitSeconds; }
  const List& GetCachedData() const { return _cachedData; }

  // The order of the checks matters. A pending fetch wins even over forceRefresh, so two don't run
  // side by side. Without a refresh function the cached list is returned however old it is. An
  // empty cache counts as no data and leads to a fetch, even within the limit.
  Promise<List> Get(bool forceRefresh, const Refresh& refresh) {
    if (IsRefreshing()) {
      Note(" - <color=#FF9900>Already refreshing, will return the existing pending promise</color>");
      return *_refreshPromise;
    }
    if (!refresh) {
      Note(" - <color=#FF9900>The refreshPromise is null, will try to return from cache</color>");
      if (HasCachedData()) return Promise<List>::Resolved(_cachedData);
      return Promise<List>::Rejected(std::runtime_error("The refreshPromise is null and there's no cached data"));
    }
    if (HasCachedData() && !forceRefresh && !IsCacheOutdated()) {
      Note(" - Returning from <color=#00ff00>cache</color>");
      return Promise<List>::Resolved(_cachedData);
    }
    return Fetch(refresh);
  }

  // isSame is asked about the cached items, not the new one; a match means false and no change.
  // The age of the list stays as it was.
  template <class Predicate>
  bool TryAddNewItem(Item item, const Predicate& isSame) {
    if (Find(isSame) != _cachedData->end()) return false;
    _cachedData->push_back(std::move(item));
    Note(" - <color=yellow>Added one new item to the cache</color>");
    return true;
  }

  template <class Predicate>
  bool OverwriteItem(Item item, const Predicate& isSame, bool force = false) {
    // The answer on its way will replace the whole list, and with it a change made now. With force
    // the caller accepts that.
    if (IsRefreshing() && !force) {
      Note(" - <color=yellow>Can't update items while refreshing</color>");
      return false;
    }
    if (IsRefreshing()) Note(" - <color=yellow>Will force overwrite while refreshing</color>");
    const auto found = Find(isSame);
    if (found == _cachedData->end()) return false;
    *found = std::move(item);
    Note(fmt::format(" - <color=yellow>Updated one item at index {}</color>", found - _cachedData->begin()));
    return true;
  }

  bool Overwrite(List data) {
    if (IsRefreshing()) {
      Note(" - <color=yellow>Can't update items while refreshing</color>");
      return false;
    }
    // Refusing null here and in Fetch keeps _cachedData set, which the other methods rely on when
    // they dereference it unchecked.
    if (!data) return false;
    _cachedData = std::move(data);
    // Counts as a refresh: the new list is fresh for the full limit, unless it is empty.
    _lastRefresh = Clock::SinceStart();
    Note(" - <color=yellow>Overwriting with new data</color>");
    return true;
  }

  // A refresh on its way still fills the cache when its answer comes.
  void Clear() {
    Note(" - <color=yellow>Cleared</color>");
    // Emptied in place, so lists handed out earlier become empty as well.
    _cachedData->clear();
    _refreshPromise.reset();
    _lastRefresh.reset();
  }
  void Dispose() {
    Note(" - <color=red>Disposed</color>");
    _cachedData->clear();
    _refreshPromise.reset();
  }

 private:
  Promise<List> Fetch(const Refresh& refresh) {
    Note(" - Fetching <color=yellow>new data</color>");
    // Taken before the answer, so a failed fetch counts too: an older list that is still cached is
    // then served for another full limit.
    _lastRefresh = Clock::SinceStart();
    const auto keep = [this](const List& result) {
      if (!result || result->empty())
        return Log::Warning(
            "[PromiseListCaching] - {} - <color=#FF9900>Got null or empty list from the refreshPromise</color>. Will "
            "not update the cache",
            _tag);
      Note(fmt::format(" - <color=#00FF00>Received the result and cached {} entries</color>", result->size()));
      _cachedData = result;
    };
    const auto complain = [this](const std::exception& error) {
      Log::Error("[PromiseListCaching] - {} - <color=#FF0000>Got an exception: {}</color>", _tag, error.what());
    };
    const Promise<List> refreshed = refresh().Then(this, keep).Catch(this, complain);
    // Stored before OnSettled is attached: should the callback run at once, its reset must come
    // after this assignment.
    _refreshPromise = refreshed;
    refreshed.OnSettled([this, life = Life()](const std::exception_ptr&) {
      // The lambda holds a bare this, so the token must be checked before a member is touched.
      if (life.expired()) return;
      Note(" - Finished refreshing");
      _refreshPromise.reset();
    });
    return refreshed;
  }

  template <class Predicate>
  auto Find(const Predicate& isSame) const {
    return std::find_if(_cachedData->begin(), _cachedData->end(), isSame);
  }

  void Note(const std::string& text) const { Log::Information("[PromiseListCaching] - " + _tag + text); }

  std::string _tag;
  List _cachedData = std::make_shared<std::vector<Item>>();
  std::optional<double> _lastRefresh;  // when it began
  float _refreshLimitSeconds;
  std::optional<Promise<List>> _refreshPromise;
};

}  // namespace vexmo::services
