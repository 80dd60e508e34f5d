/*
 * Keeps the pending resets as a stack and runs the newest first, taking each off before its call
 * so that it may register more.
 */
#include "engine/core/ProcessWide.h"

#include <utility>
#include <vector>

namespace vexmo {

namespace {
std::vector<std::function<void()>>& Resets() {
  static auto* resets = new std::vector<std::function<void()>>;
  return *resets;
}
}  // namespace

void OnProcessReset(std::function<void()> reset) { Resets().push_back(std::move(reset)); }

void ResetProcess() {
  while (!Resets().empty()) {
    const auto reset = std::move(Resets().back());
    Resets().pop_back();
    reset();
  }
}

}  // namespace vexmo
