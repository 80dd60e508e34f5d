#pragma once

#include "party/model/PartyEventData.h"
#include "ui/views/ILoadableModel.h"

namespace vexmo::party {

// The parties, grouped as their home page lists them.
struct PartyHomeViewModel : ui::ILoadableModel {
  PartyHomeViewModel() = default;  // while the list is on its way
  explicit PartyHomeViewModel(PartyEvents events) : Events(std::move(events)), _isLoaded(true) { Refresh(); }

  void Refresh();  // groups them anew, by the time and the claims
  bool IsFullyLoaded() const override { return _isLoaded; }
  bool HasContentToShow() const { return !activeEvents.empty() || !upcomingEvents.empty() || !rewardsToClaim.empty(); }

  PartyEvents Events;
  PartyEvents activeEvents, upcomingEvents, rewardsToClaim;

 private:
  bool _isLoaded = false;
};

}  // namespace vexmo::party
