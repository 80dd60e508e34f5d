/*
 * Turns each friendship call into one connector request for Send and, where a player comes back,
 * converts the user in the answer to CorePlayerData. The four friendship actions share With and
 * return the bare response, while Follow and Unfollow share About. The friend list alone goes
 * through CorvelCache, both before the request and after the answer.
 */
#include "backend/spare/FriendMethods.h"

namespace vexmo::backend {

using namespace connector;

namespace {

std::vector<CorePlayerData> ToPlayers(const SingleOrArray<User>& users) {
  return {users.Items().begin(), users.Items().end()};
}

CorePlayerData ToPlayer(const SessionUser& user) { return CorePlayerData(user); }

// Fits requests that have friendUserId directly; About is for those that keep the id in a nested
// user.
template <class R>
R With(int64_t friendUserId) {
  R request;
  request.friendUserId = friendUserId;
  return request;
}

template <class R>
R About(int64_t userId) {
  R request;
  request.user.userId = userId;
  return request;
}

}  // namespace

FriendshipListData::FriendshipListData(const CacheableFriendshipList& list)
    : Friends(ToPlayers(list.users)),
      PendingFriendRequestsReceived(ToPlayers(list.pendingFriendshipRequestsReceived)),
      PendingFriendRequestsSent(ToPlayers(list.pendingFriendshipRequestsSent)) {}

Promise<Response> FriendMethods::SendFriendRequest(int64_t friendUserId) {
  return Send(With<RequestInviteToFriendship>(friendUserId));
}
Promise<Response> FriendMethods::AcceptFriendRequest(int64_t friendUserId) {
  return Send(With<RequestAcceptFriendshipInvite>(friendUserId));
}
Promise<Response> FriendMethods::DeclineFriendRequest(int64_t friendUserId) {
  return Send(With<RequestDeclineFriendshipInvite>(friendUserId));
}
Promise<Response> FriendMethods::TerminateFriendship(int64_t friendUserId) {
  return Send(With<RequestTerminateFriendship>(friendUserId));
}

Promise<FriendshipListData> FriendMethods::GetFriendshipList() {
  RequestListFriends request;
  // A default-made list is enough to learn the identifier. The keys of the cached entry then
  // travel with the request, so that the server can refer to what is already stored.
  const std::string id = CacheableFriendshipList().CacheIdentifier();
  request.CopyCacheKeys(CorvelCache().GetCacheEntry<CacheableFriendshipList>(id).get());
  return Send(request).Then(this, [this](const CacheableFriendshipList& answer) {
    // The result is built from what DoCache returns, not from the answer, which may only refer to
    // a stored list. Throwing when there is none keeps that case apart from a player without
    // friends.
    const auto list = CorvelCache().DoCache(std::make_shared<CacheableFriendshipList>(answer));
    if (!list) throw std::runtime_error("the friends that the server means aren't stored here");
    return FriendshipListData(*list);
  });
}

Promise<OnlineStatusResponse> FriendMethods::CheckOnlineStatusForUsers(const std::vector<int64_t>& userIds) {
  RequestCheckOnlineStatusForUsers request;
  request.friendsToCheck = userIds;
  return Send(request);
}

Promise<CorePlayerData> FriendMethods::FindFriend(const std::string& username) {
  RequestFindFriend request;
  request.user.username.emplace(username);
  return Send(request).Then(ToPlayer);
}
Promise<CorePlayerData> FriendMethods::Follow(int64_t userId) {
  return Send(About<RequestAddFriend>(userId)).Then(ToPlayer);
}
Promise<CorePlayerData> FriendMethods::Unfollow(int64_t userId) {
  return Send(About<RequestRemoveFriend>(userId)).Then(ToPlayer);
}

// Const at namespace scope means internal linkage, so other .cpp files can use the same name.
const Register<FriendMethods> registered;

}  // namespace vexmo::backend
