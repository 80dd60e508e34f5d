#pragma once

#include <memory>

namespace vexmo::ui {

// Whoever lies over the whole game without being one of its views holds one. Meanwhile no view is in front, and the
// back key belongs to the holder.
class Cover {
 public:
  Cover();

  static bool IsHeld();

 private:
  std::shared_ptr<const void> _hold;
};

}  // namespace vexmo::ui
