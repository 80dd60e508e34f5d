#pragma once

#include <algorithm>
#include <vector>

#include "engine/core/Function.h"

namespace vexmo {

// Listeners in the order of their adding; raising walks a copy, so that a listener may add and remove others.
template <class... Args>
class Event {
 public:
  void Add(Action<Args...> listener) { _listeners.push_back(std::move(listener)); }
  void Remove(const Action<Args...>& listener) {
    const auto found = std::find(_listeners.rbegin(), _listeners.rend(), listener);
    if (found != _listeners.rend()) _listeners.erase(std::next(found).base());
  }
  void Clear() { _listeners.clear(); }
  bool IsEmpty() const {
    return std::all_of(_listeners.begin(), _listeners.end(), [](const auto& listener) { return listener.IsGone(); });
  }

  void operator()(Args... args) {
    std::erase_if(_listeners, [](const auto& listener) { return listener.IsGone(); });
    for (const auto& listener : std::vector(_listeners)) listener(args...);
  }

 private:
  std::vector<Action<Args...>> _listeners;
};

}  // namespace vexmo
