#include "social/statistics/VexmoFriendsStatistics.h"

namespace vexmo::social {

VexmoFriendStatistics VexmoFriendStatistics::Of(const account::VexmoUser& user) {
  return {.userId = user.userId,
          .username = user.username,
          .avatarCode = user.avatarCode,
          .publicUserState = user.publicUserState};
}

account::CosmeticsData VexmoFriendStatistics::GetCosmeticsData() const {
  auto state = publicUserState;
  return {avatarCode, state ? state->GetUserState() : nullptr};
}

std::string VexmoFriendStatistics::ToString() const {
  return fmt::format("<color=#ff9900>[FriendStatistics]</color> won:{0} tied:{1} lost:{2}", gamesWon, gamesTied,
                     gamesLost);
}

std::string VexmoFriendsStatistics::ToString() const {
  const auto& friends = apiStatisticsResponse.Items();
  return fmt::format("<color=#ff9900>[FriendsStatistics]</color> friendsAmount:{0} firstFriend:{1}", friends.size(),
                     friends.empty() ? "" : friends.front().ToString());
}

}  // namespace vexmo::social
