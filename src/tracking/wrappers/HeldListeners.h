#pragma once

#include <vector>

#include "engine/core/Event.h"

namespace vexmo::tracking {

// Listeners to an event of a service, kept back until they may be attached to it.
template <class... Args>
class HeldListeners {
 public:
  void Add(Action<Args...> listener) {
    if (_event)
      _event->Add(std::move(listener));
    else
      _held.push_back(std::move(listener));
  }
  void Remove(const Action<Args...>& listener) {
    if (_event)
      _event->Remove(listener);
    else if (const auto found = std::find(_held.begin(), _held.end(), listener); found != _held.end())
      _held.erase(found);
  }

  void AttachTo(Event<Args...>& event) {
    _event = &event;
    for (auto& listener : std::exchange(_held, {})) event.Add(std::move(listener));
  }
  bool IsAttached() const { return _event != nullptr; }

 private:
  std::vector<Action<Args...>> _held;
  Event<Args...>* _event = nullptr;
};

}  // namespace vexmo::tracking
