#include "ui/overlays/Cover.h"

#include "engine/core/ProcessWide.h"

namespace vexmo::ui {

namespace {
struct Holds {
  std::shared_ptr<const void> all = std::make_shared<char>();
};
}  // namespace

Cover::Cover() : _hold(ProcessWide<Holds>().all) {}

bool Cover::IsHeld() { return ProcessWide<Holds>().all.use_count() > 1; }

}  // namespace vexmo::ui
