/*
 * Counts covers by the references to one shared pointer: the process keeps one itself, so a count
 * above one means that a Cover is alive. An open consent centre or a covering ad counts as well.
 */
#include "ui/overlays/Cover.h"

#include "engine/core/ProcessWide.h"
#include "platform/AdNetwork.h"
#include "ui/seams/ConsentCentre.h"

namespace vexmo::ui {

namespace {
struct Holds {
  std::shared_ptr<const void> all = std::make_shared<char>();
};
}  // namespace

Cover::Cover() : _hold(ProcessWide<Holds>().all) {}

bool Cover::IsHeld() {
  const auto* centre = services::Seam<ConsentCentre>::Get();
  return ProcessWide<Holds>().all.use_count() > 1 || (centre && centre->IsOpen()) ||
         platform::AdNetwork::Get().CoversTheGame();
}

}  // namespace vexmo::ui
