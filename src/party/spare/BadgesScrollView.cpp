/*
 * Fills the list with one row for each badge that Merge makes of the progressions, which it gets
 * in reverse order.
 */
#include "party/spare/BadgesScrollView.h"

#include "party/medals/BadgesViewScroller.h"

namespace vexmo::party {

void BadgesScrollView::AddCells() {
  PartyProgressions lastFirst = GetModel()->Progression;  // among equals
  std::ranges::reverse(lastFirst);
  for (const PartyBadgeData& badge : BadgesViewScroller::Merge(lastFirst, true))
    AddCell<ListDataBadgeRow>().Badges = {badge};
}

const Register<BadgesScrollView> registered;

}  // namespace vexmo::party
