#pragma once

#include <algorithm>
#include <optional>
#include <vector>

#include "engine/core/Function.h"
#include "engine/core/Log.h"
#include "engine/core/TypeName.h"

namespace vexmo::services {

// Marks the small records that travel on the bus. Handlers get them by reference and can't change them.
struct IBroadcasterMessage {};

template <class T>
concept BroadcasterMessage = std::is_base_of_v<IBroadcasterMessage, T>;

struct AnyCourier {
  virtual ~AnyCourier() = default;
};

// The handlers of one type of message, each of them once. A place that was given up is taken again by the next one to
// come, the last first; messages are delivered in the order of places.
template <BroadcasterMessage Message>
class Courier : public AnyCourier {
 public:
  using Handler = Action<const Message&>;

  // Give an owner and its method: a handler made anew of the same two is the same handler.
  void Do(Handler handler) {
    if (!handler)
      return Log::Error("[Broadcaster {}] Can not deliver messages to a null delegate", TypeName<Message>());
    DropGone();  // before comparing: a new owner may stand where one of them stood
    if (Find(handler) != _places.end()) return;
    if (_free.empty()) return _places.push_back(std::move(handler));
    _places[_free.back()] = std::move(handler);
    _free.pop_back();
  }

  void Unsubscribe(const Handler& handler) {
    DropGone();
    if (const auto found = Find(handler); handler && found != _places.end()) Vacate(size_t(found - _places.begin()));
  }

  // To those who are there now, whatever they change meanwhile. An exception ends the delivery and goes to the
  // publisher.
  void Deliver(const Message& message) {
    DropGone();
    for (const auto& handler : std::vector(_places))
      if (handler) (*handler)(message);
  }

  void Dispose() {
    _places.clear();
    _free.clear();
  }

 private:
  auto Find(const Handler& handler) { return std::find(_places.begin(), _places.end(), std::optional(handler)); }

  void Vacate(size_t place) {
    _places[place].reset();
    _free.push_back(place);
    if (_free.size() == _places.size()) Dispose();
  }

  void DropGone() {
    for (size_t place = 0; place < _places.size(); ++place)
      if (_places[place] && _places[place]->IsGone()) Vacate(place);
  }

  std::vector<std::optional<Handler>> _places;
  std::vector<size_t> _free;
};

}  // namespace vexmo::services
