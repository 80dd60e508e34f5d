/*
 * Gives an exclamation mark while a friend can be suggested, and otherwise an empty text.
 */
#include "shell/dormant/SocialTabViewUnreadDataHandle.h"

#include "shell/dormant/FindChurnedFriendCandidateHelper.h"

namespace vexmo::shell {

std::string SocialTabViewUnreadDataHandle::GetUnread() const {
  return FindChurnedFriendCandidateHelper::ChurnedFriendCandidateExists(_isPopupSeen) ? "!" : "";
}

}  // namespace vexmo::shell
