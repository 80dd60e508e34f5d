/*
 * Gives the social tab a "!" while there is a candidate to suggest, and reports a change when the
 * popup was seen or the friend requests were updated. Dispose has to undo both subscriptions of
 * the constructor, since they point to this object.
 */
#include "social/dormant/SocialTabViewUnreadDataHandle.h"

#include "social/dormant/FindChurnedFriendCandidateHelper.h"
#include "social/friends/VexmoFriendMethods.h"

namespace vexmo::social {

using services::Broadcaster;
using Handle = SocialTabViewUnreadDataHandle;

Handle::SocialTabViewUnreadDataHandle() {
  Broadcaster::Subscribe<HasSeenChurnedFriendPopup>().Do({this, &Handle::OnPopupSeen});
  VexmoFriendMethods::Instance().FriendRequestUpdated.Add({this, &Handle::OnFriendsUpdated});
}

std::string Handle::GetUnread() const {
  return FindChurnedFriendCandidateHelper::ChurnedFriendCandidateExists(_isPopupSeen) ? "!" : "";
}

void Handle::Dispose() {
  Broadcaster::Unsubscribe(this, &Handle::OnPopupSeen);
  VexmoFriendMethods::Instance().FriendRequestUpdated.Remove({this, &Handle::OnFriendsUpdated});
}

void Handle::OnPopupSeen(const HasSeenChurnedFriendPopup&) {
  // Set before OnUpdated, so that a listener who reads the badge at once gets the new answer.
  _isPopupSeen = true;
  OnUpdated();
}

}  // namespace vexmo::social
