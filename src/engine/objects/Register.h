#pragma once

#include "engine/objects/DataAsset.h"

namespace vexmo {

// Makes components and data assets known to view files and data files, under the names of their classes unless others
// are given. Each name can be taken only once. It stands at the end of the .cpp:
//   const Register<ShopView> registered;
template <class... Classes>
struct Register {
  using Names = std::array<std::string, sizeof...(Classes)>;

  explicit Register(const Names& names = {TypeName<Classes>()...}) {
    size_t next = 0;
    (Enter<Classes>(names[next++]), ...);
  }

 private:
  template <class T>
  static void Enter(const std::string& name) {
    if constexpr (std::is_base_of_v<Component, T>)
      wiring::Register(name, ClassOf<T>());
    else
      Assets::Register(name, Assets::TypeOf<T>());
  }
};

}  // namespace vexmo
