/*
 * Shows a popup about one player drawn at random from the reactivation candidates. A message that
 * the popup was seen sets a flag, which CanShow hands to the helper that knows the candidates.
 */
#include "social/dormant/InviteChurnedFriendsPopupDisplayer.h"

#include "engine/core/Random.h"
#include "services/bus/Broadcaster.h"
#include "social/dormant/FindChurnedFriendCandidateHelper.h"
#include "social/dormant/InviteChurnedFriendsPopupView.h"
#include "social/dormant/Messages.h"
#include "ui/system/UISystem.h"

namespace vexmo::social {

InviteChurnedFriendsPopupDisplayer::InviteChurnedFriendsPopupDisplayer() {
  services::Broadcaster::Subscribe<HasSeenChurnedFriendPopup>().Do(
      {this, [this](const HasSeenChurnedFriendPopup&) { _hasSeenChurnedFriendPopup = true; }});
}

bool InviteChurnedFriendsPopupDisplayer::CanShow() const {
  return FindChurnedFriendCandidateHelper::ChurnedFriendCandidateExists(_hasSeenChurnedFriendPopup);
}

void InviteChurnedFriendsPopupDisplayer::Show() const {
  const auto candidates = FindChurnedFriendCandidateHelper::GetPlausibleReactivationCandidates();
  // CanShow asks the helper a different question, so the list is checked again before a random
  // choice is made from it.
  if (candidates.empty()) return;
  const auto model = std::make_shared<InviteChurnedFriendsPopupModel>();
  model->Player = Random::Choice(candidates);
  ui::UISystem::Instance()->ShowPopup<InviteChurnedFriendsPopupView>(model, false);
  // Comes after the early return, so an empty list doesn't count as a showing.
  FindChurnedFriendCandidateHelper::IncreaseTimesSeenPopup();
}

}  // namespace vexmo::social
