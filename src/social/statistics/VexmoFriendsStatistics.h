#pragma once

#include "account/VexmoUser.h"

namespace vexmo::social {

// The local player's results against one friend.
struct VexmoFriendStatistics {
  int gamesLost = 0;
  int gamesWon = 0;
  int gamesTied = 0;
  int64_t userId = 0;
  connector::OptionalText username;
  connector::OptionalText avatarCode;
  std::optional<account::PublicUserState> publicUserState;

  static VexmoFriendStatistics Of(const account::VexmoUser& user);  // without results

  account::CosmeticsData GetCosmeticsData() const;
  std::string ToString() const;

  static constexpr auto Fields() {
    using S = VexmoFriendStatistics;
    return FieldTable(Field("gamesLost", &S::gamesLost), Field("gamesWon", &S::gamesWon),
                      Field("gamesTied", &S::gamesTied), Field("userId", &S::userId), Field("username", &S::username),
                      Field("avatarCode", &S::avatarCode), Field("publicUserState", &S::publicUserState));
  }
};

struct VexmoFriendsStatistics : connector::Response {
  SingleOrArray<VexmoFriendStatistics> apiStatisticsResponse = std::vector<VexmoFriendStatistics>();

  std::string ToString() const;

  static constexpr auto Fields() {
    return ExtendFields<Response>(Field("apiStatisticsResponse", &VexmoFriendsStatistics::apiStatisticsResponse));
  }
};

}  // namespace vexmo::social
