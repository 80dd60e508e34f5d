/*
 * Offers friendships, the friend list, online checks and following as promises that the server's
 * answer fulfils. FriendshipListData is the list in the form that features use, copied out of the
 * cacheable record so that changes to it don't reach the cache.
 */
#pragma once

#include "backend/VantorMethods.h"
#include "backend/spare/account/CorePlayerData.h"
#include "connector/records/Friends.h"

namespace vexmo::backend {

struct FriendshipListData {
  std::vector<CorePlayerData> Friends;
  std::vector<CorePlayerData> PendingFriendRequestsReceived;
  std::vector<CorePlayerData> PendingFriendRequestsSent;

  FriendshipListData() = default;
  // Explicit, so that a cached list is copied into this form only where code asks for it.
  explicit FriendshipListData(const connector::CacheableFriendshipList& list);

  bool HasFriends() const { return !Friends.empty(); }
  bool HasPendingFriendRequestsReceived() const { return !PendingFriendRequestsReceived.empty(); }
  bool HasPendingFriendRequestsSent() const { return !PendingFriendRequestsSent.empty(); }
};

// Friendships, which both players agree to, and the players whom this one follows.
class FriendMethods : public VantorMethods {
 public:
  Promise<connector::Response> SendFriendRequest(int64_t friendUserId);
  Promise<connector::Response> AcceptFriendRequest(int64_t friendUserId);
  Promise<connector::Response> DeclineFriendRequest(int64_t friendUserId);
  Promise<connector::Response> TerminateFriendship(int64_t friendUserId);
  Promise<FriendshipListData> GetFriendshipList();
  Promise<connector::OnlineStatusResponse> CheckOnlineStatusForUsers(const std::vector<int64_t>& userIds);

  Promise<CorePlayerData> FindFriend(const std::string& username);
  // Sends RequestAddFriend, which despite its name is not the friendship request; that one is
  // SendFriendRequest.
  Promise<CorePlayerData> Follow(int64_t userId);
  Promise<CorePlayerData> Unfollow(int64_t userId);
};

}  // namespace vexmo::backend
