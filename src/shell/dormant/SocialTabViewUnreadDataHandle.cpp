#include "shell/dormant/SocialTabViewUnreadDataHandle.h"

#include "shell/dormant/FindChurnedFriendCandidateHelper.h"
#include "social/friends/VexmoFriendMethods.h"

namespace vexmo::shell {

using services::Broadcaster;
using social::VexmoFriendMethods;
using Handle = SocialTabViewUnreadDataHandle;

Handle::SocialTabViewUnreadDataHandle() {
  Broadcaster::Subscribe<shell::HasSeenChurnedFriendPopup>().Do({this, &Handle::OnPopupSeen});
  VexmoFriendMethods::Instance().FriendRequestUpdated.Add({this, &Handle::OnFriendsUpdated});
}

std::string Handle::GetUnread() const {
  return shell::FindChurnedFriendCandidateHelper::ChurnedFriendCandidateExists(_isPopupSeen) ? "!" : "";
}

void Handle::Dispose() {
  Broadcaster::Unsubscribe(this, &Handle::OnPopupSeen);
  VexmoFriendMethods::Instance().FriendRequestUpdated.Remove({this, &Handle::OnFriendsUpdated});
}

void Handle::OnPopupSeen(const shell::HasSeenChurnedFriendPopup&) {
  _isPopupSeen = true;
  OnUpdated();
}

}  // namespace vexmo::shell
