#pragma once

#include <memory>

#include "engine/core/ProcessWide.h"

namespace vexmo::services {

// What a folder needs of a later one: a narrow interface of its own, whose object the program hands in at the start.
// Without one, as in most tests, the later folder isn't there.
//   if (const auto* account = Seam<Account>::Get()) …
template <class Interface>
class Seam {
 public:
  static Interface* Get() { return ProcessWide<Holder>().object.get(); }
  static void Fill(std::unique_ptr<Interface> object) { ProcessWide<Holder>().object = std::move(object); }

 private:
  struct Holder {
    std::unique_ptr<Interface> object;
  };
};

}  // namespace vexmo::services
