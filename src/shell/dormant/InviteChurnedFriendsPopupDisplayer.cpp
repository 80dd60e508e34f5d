/*
 * Picks one candidate at random, shows the popup for that friend and counts the showing. Whether
 * it may appear is left to the helper, together with a flag that is set by a broadcast message and
 * not cleared here.
 */
#include "shell/dormant/InviteChurnedFriendsPopupDisplayer.h"

#include "engine/core/Random.h"
#include "services/bus/Broadcaster.h"
#include "shell/dormant/FindChurnedFriendCandidateHelper.h"
#include "shell/dormant/InviteChurnedFriendsPopupView.h"
#include "shell/dormant/Messages.h"
#include "ui/system/UISystem.h"

namespace vexmo::shell {

InviteChurnedFriendsPopupDisplayer::InviteChurnedFriendsPopupDisplayer() {
  services::Broadcaster::Subscribe<HasSeenChurnedFriendPopup>().Do(
      {this, [this](const HasSeenChurnedFriendPopup&) { _hasSeenChurnedFriendPopup = true; }});
}

bool InviteChurnedFriendsPopupDisplayer::CanShow() const {
  return shell::FindChurnedFriendCandidateHelper::ChurnedFriendCandidateExists(_hasSeenChurnedFriendPopup);
}

void InviteChurnedFriendsPopupDisplayer::Show() const {
  // Asks again because the candidates may have changed since CanShow, and a random choice needs at
  // least one.
  const auto candidates = shell::FindChurnedFriendCandidateHelper::GetPlausibleReactivationCandidates();
  if (candidates.empty()) return;
  const auto model = std::make_shared<InviteChurnedFriendsPopupModel>();
  // The model gets its own copy of the friend, as the list ends with this call.
  model->Player = Random::Choice(candidates);
  ui::UISystem::Instance()->ShowPopup<InviteChurnedFriendsPopupView>(model, false);
  shell::FindChurnedFriendCandidateHelper::IncreaseTimesSeenPopup();
}

}  // namespace vexmo::shell
