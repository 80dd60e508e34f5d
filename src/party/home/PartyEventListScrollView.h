#pragma once

#include <set>

#include "party/home/cells/PartyEventCellData.h"
#include "party/model/PartyHomeViewModel.h"
#include "ui/lists/BaseScroller.h"

namespace vexmo::party {

class ClaimRewardController;

// The parties whose reward waits, those that run, and those to come. A finished one is claimed from here.
class PartyEventListScrollView : public ui::BaseScroller<PartyHomeViewModel> {
 public:
  static constexpr auto Fields() {
    using L = PartyEventListScrollView;
    return ExtendFields<ScrollerBase>(
        Field("claimOverlay", &L::_claimRewardController), Field("endedColours", &L::_endedColors),
        Field("activeColours", &L::_activeColors), Field("taggedColours", &L::_taggedActiveColors),
        Field("upcomingColours", &L::_upcomingColors));
  }

 protected:
  void AddCells() override;

 private:
  using EventPtr = std::shared_ptr<PartyEventData>;

  void AddElements(std::string header, const Colour& colour, const PartyEvents& events);
  template <class Cell>
  Cell& AddEventCell(const EventPtr& event, const ui::ColourPair& colours, Action<> action);
  void AddEndedEvent(const EventPtr& event);
  void Regroup();

  Routine Claim(EventPtr event);
  bool MarkRewardClaimed(const PartyEventData& event, int position);
  void HandOut(const EventPtr& event, int position);

  Ref<ClaimRewardController> _claimRewardController;
  ui::ColourPair _endedColors, _activeColors, _taggedActiveColors, _upcomingColors;

  std::set<std::string> _claimedEvents;  // through this list, whatever the server's documents say
  RoutineHandle _claim;
};

}  // namespace vexmo::party
