#pragma once

#include "connector/records/Users.h"

namespace vexmo::connector {

struct FriendshipRequest : Request<Response> {
  int64_t friendUserId = 0;

  static constexpr auto Fields() {
    return ExtendFields<Request>(Field("friendUserId", &FriendshipRequest::friendUserId));
  }
};

struct RequestInviteToFriendship : FriendshipRequest {
  static constexpr APIAttribute Attribute{
      .uri = "friends/inviteFriend",
      .description = "Send friendship invitation to other user - you will not be friends until invite accepted",
      .queueId = "friends"};
};

struct RequestAcceptFriendshipInvite : FriendshipRequest {
  static constexpr APIAttribute Attribute{
      .uri = "friends/acceptInvite", .description = "Accept friendship invitation", .queueId = "friends"};
};

struct RequestDeclineFriendshipInvite : FriendshipRequest {
  static constexpr APIAttribute Attribute{
      .uri = "friends/declineInvite", .description = "Decline friendship invitation", .queueId = "friends"};
};

struct RequestTerminateFriendship : FriendshipRequest {
  static constexpr APIAttribute Attribute{
      .uri = "friends/terminateFriendship", .description = "Terminate friendship", .queueId = "friends"};
};

struct CacheableFriendshipList : CachedResponse {
  SingleOrArray<User> users;
  SingleOrArray<User> pendingFriendshipRequestsReceived;
  SingleOrArray<User> pendingFriendshipRequestsSent;

  bool HasUsers() const { return !users.Items().empty(); }
  bool HasPendingFriendshipRequestsReceived() const { return !pendingFriendshipRequestsReceived.Items().empty(); }
  bool HasPendingFriendshipRequestsSent() const { return !pendingFriendshipRequestsSent.Items().empty(); }
  std::string CacheIdentifier() const { return "friendshipList"; }

  static constexpr auto Fields() {
    using R = CacheableFriendshipList;
    return ExtendFields<CachedResponse>(
        Field("users", &R::users), Field("pendingFriendshipRequestsReceived", &R::pendingFriendshipRequestsReceived),
        Field("pendingFriendshipRequestsSent", &R::pendingFriendshipRequestsSent));
  }
};

struct RequestListFriends : CacheableRequest<CacheableFriendshipList> {
  static constexpr APIAttribute Attribute{
      .uri = "friends/listFriends",
      .description = "List friends and pending invitations sent to you as well as those sent from you",
      .queueId = "friends"};
};

struct OnlineStatus {
  int64_t userId = 0;
  bool online = false;
  int applicationActivityId = 0;
  int64_t timeSinceLastSeen = 0;

  static constexpr auto Fields() {
    using R = OnlineStatus;
    return FieldTable(Field("userId", &R::userId), Field("online", &R::online),
                      Field("applicationActivityId", &R::applicationActivityId),
                      Field("timeSinceLastSeen", &R::timeSinceLastSeen));
  }
};

struct OnlineStatusResponse : Response {
  SingleOrArray<OnlineStatus> onlineStatuses;

  static constexpr auto Fields() {
    return ExtendFields<Response>(Field("onlineStatuses", &OnlineStatusResponse::onlineStatuses));
  }
};

struct RequestCheckOnlineStatusForUsers : Request<OnlineStatusResponse> {
  std::vector<int64_t> friendsToCheck;

  static constexpr APIAttribute Attribute{.uri = "friends/checkOnlineStatus",
                                          .description = "Check online status for a list of userIds",
                                          .queueId = "friends",
                                          .allowDuplicate = false};
  static constexpr auto Fields() {
    return ExtendFields<Request>(Field("friendsToCheck", &RequestCheckOnlineStatusForUsers::friendsToCheck));
  }
};

// By username.
struct RequestFindFriend : UserRequest<SessionUser> {
  static constexpr APIAttribute Attribute{.uri = "user/findFriend",
                                          .description = "finds a user from a string(username)"};
};

struct RequestAddFriend : UserRequest<SessionUser> {
  static constexpr APIAttribute Attribute{
      .uri = "friends/addFriend", .description = "Follows another user", .queueId = "friends"};
};

struct RequestRemoveFriend : UserRequest<SessionUser> {
  static constexpr APIAttribute Attribute{
      .uri = "friends/removeFriend", .description = "Unfollows another user", .queueId = "friends"};
};

}  // namespace vexmo::connector
