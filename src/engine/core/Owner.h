#pragma once

#include <memory>

namespace vexmo {

// Whoever hands out callbacks bound to itself: game objects, components, data assets. Its life ends when its
// destruction takes effect, which is earlier than the moment at which the frame frees its memory.
class Owner {
 public:
  Owner() = default;
  Owner(const Owner&) {}  // a copy lives its own life
  Owner& operator=(const Owner&) { return *this; }
  virtual ~Owner() = default;

  std::weak_ptr<const char> Life() const { return _life; }
  bool IsAlive() const { return _life != nullptr; }
  void EndLife() { _life.reset(); }

 private:
  std::shared_ptr<const char> _life = std::make_shared<const char>();
};

// Points at an owner and answers none as soon as its life has ended.
template <class T>
class Ref {
 public:
  Ref() = default;
  Ref(std::nullptr_t) {}
  Ref(T* target) : _target(target) {
    if (target) _life = target->Life();
  }
  Ref(T& target) : Ref(&target) {}
  template <class Derived>
    requires std::is_convertible_v<Derived*, T*>
  Ref(const Ref<Derived>& other) : Ref(other.Get()) {}

  T* Get() const { return _life.expired() ? nullptr : _target; }
  T* operator->() const { return Get(); }
  T& operator*() const { return *Get(); }
  explicit operator bool() const { return Get() != nullptr; }
  operator T*() const { return Get(); }

  friend bool operator==(const Ref& a, const Ref& b) { return a.Get() == b.Get(); }
  template <class Other>
  friend bool operator==(const Ref& a, Other* b) {
    return a.Get() == b;
  }

 private:
  T* _target = nullptr;
  std::weak_ptr<const char> _life;
};

}  // namespace vexmo
