#pragma once

#include <memory>
#include <utility>

#include "engine/core/Owner.h"
#include "engine/core/ProcessWide.h"

namespace vexmo::platform {

// Something of the phone that there is one of. Get makes this machine's own on first use; tests put another in its
// place. Everything here is called, and calls back, on the main thread.
template <class T>
class Replaceable : public Owner {
 public:
  static T& Get() {
    std::unique_ptr<T>& current = ProcessWide<Current>().instance;
    if (!current) current = T::Make();
    return *current;
  }

  template <class Other, class... Args>
  static Other& Use(Args&&... args) {
    auto other = std::make_unique<Other>(std::forward<Args>(args)...);
    Other& used = *other;
    ProcessWide<Current>().instance = std::move(other);
    return used;
  }

 private:
  struct Current {
    std::unique_ptr<T> instance;
  };
};

}  // namespace vexmo::platform
