#pragma once

#include <memory>
#include <typeindex>
#include <unordered_map>

#include "engine/core/ProcessWide.h"
#include "services/bus/Courier.h"

namespace vexmo::services {

// How parts of the game that don't know each other tell that something happened. Main thread only.
//   Broadcaster::Subscribe<RefreshRoomsCompleted>().Do({this, &HomeViewController::OnRoomsRefreshed});
//   Broadcaster::Publish(OnGameViewChanged{.Activated = true});
// A message nobody waits for is dropped; so is a handler whose owner is gone.
class Broadcaster {
 public:
  template <BroadcasterMessage Message>
  static Courier<Message>& Subscribe() {
    auto& courier = Couriers()[typeid(Message)];
    if (!courier) courier = std::make_shared<Courier<Message>>();
    return static_cast<Courier<Message>&>(*courier);
  }

  template <BroadcasterMessage Message>
  static void Publish(const Message& message) {
    if (const auto courier = Find<Message>()) courier->Deliver(message);
  }

  // For what is announced only once.
  template <BroadcasterMessage Message>
  static void PublishAndDispose(const Message& message) {
    Publish(message);
    Dispose<Message>();
  }

  template <BroadcasterMessage Message>
  static void Unsubscribe(const Action<const Message&>& handler) {
    if (const auto courier = Find<Message>()) courier->Unsubscribe(handler);
  }
  template <class T, class Class, BroadcasterMessage Message>
  static void Unsubscribe(T* owner, void (Class::*method)(const Message&)) {
    Unsubscribe<Message>(Action<const Message&>(owner, method));
  }

  template <BroadcasterMessage Message>
  static bool HasCourier() {
    return Couriers().contains(typeid(Message));
  }

  template <BroadcasterMessage Message>
  static void Dispose() {
    if (const auto courier = Find<Message>()) courier->Dispose();
    Couriers().erase(typeid(Message));
  }
  static void DisposeAll() { Couriers().clear(); }

 private:
  using Registry = std::unordered_map<std::type_index, std::shared_ptr<AnyCourier>>;
  static Registry& Couriers() { return ProcessWide<Registry>(); }

  // Shared, so that a courier disposed of during its own delivery lasts until the end of it.
  template <BroadcasterMessage Message>
  static std::shared_ptr<Courier<Message>> Find() {
    const auto found = Couriers().find(typeid(Message));
    return found == Couriers().end() ? nullptr : std::static_pointer_cast<Courier<Message>>(found->second);
  }
};

}  // namespace vexmo::services
