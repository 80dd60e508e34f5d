/*
 * Links the social side to the rest of the game: account code gets its friend list through a seam,
 * and the social network is then connected to the configured server.
 */
#include "social/Start.h"

#include "account/seams/FriendList.h"
#include "backend/VantorConfig.h"
#include "platform/SocialNetwork.h"
#include "social/friends/VexmoFriendMethods.h"

namespace vexmo::social {

namespace {

class CachedFriends : public account::FriendList {
 public:
  bool Contains(int64_t userId) const override { return VexmoFriendMethods::Instance().UserIsFriend(userId); }
};

}  // namespace

void Start() {
  services::Seam<account::FriendList>::Fill(std::make_unique<CachedFriends>());
  platform::SocialNetwork::Get().Connect(backend::VantorConfig::Instance().GetServerUrl());
}

}  // namespace vexmo::social
