#pragma once

#include <memory>

#include "engine/core/ProcessWide.h"

namespace vexmo {

// What this folder needs of a later one: a narrow interface here, an object handed in by the program. There is none in
// tests of this folder alone, nor before the later one has started.
//   if (const auto* account = Seam<AccountRecord>::Get()) …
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

}  // namespace vexmo
