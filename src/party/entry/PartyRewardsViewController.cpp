/*
 * Hands the rewards of the given party event to the scroller; without an event it logs an error
 * and leaves the list alone.
 */
#include "party/entry/PartyRewardsViewController.h"

#include "party/model/PartyEventData.h"

namespace vexmo::party {

void PartyRewardsViewController::SetModel(const ui::ViewModelRef& viewModel) {
  const auto event = ui::ModelAs<PartyEventData>(viewModel);
  if (!event) return Log::Error("{}: EventData is missing.", Name());
  _scroller->SetRewards(event->GetRewards());
}

const Register<PartyRewardsViewController> registered;

}  // namespace vexmo::party
