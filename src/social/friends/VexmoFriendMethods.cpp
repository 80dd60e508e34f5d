#include "social/friends/VexmoFriendMethods.h"

#include "engine/core/Clock.h"
#include "multiplayer/game/RefreshService.h"
#include "social/friends/FriendRequests.h"
#include "tracking/counters/VXStatsService.h"

namespace vexmo::social {

using account::VexmoUserResponse;
using Users = VexmoFriendMethods::Users;

namespace {

constexpr double RefreshLimitSeconds = 3;

Users UsersIn(const account::VexmoUserListResponse& answer) { return answer.Users.Items(); }

std::optional<VexmoUser> UserIn(const VexmoUserResponse& answer) {
  return answer.User.userId == 0 ? std::nullopt : std::optional(answer.User);
}

auto UserInOr(const VexmoUser& given) {
  return [given](const VexmoUserResponse& answer) { return UserIn(answer).value_or(given); };
}

bool Holds(const Users& users, int64_t userId) { return std::ranges::count(users, userId, &VexmoUser::userId) > 0; }

bool TakeOut(Users& users, int64_t userId) {
  return std::erase_if(users, [userId](const VexmoUser& each) { return each.userId == userId; }) > 0;
}

void LogFailure(const std::exception& error) { Log::Warning("[FriendsService] {}", error.what()); }

}  // namespace

VexmoFriendMethods& VexmoFriendMethods::Instance() { return Assets::Named<VexmoFriendMethods>("VexmoFriendMethods"); }

bool VexmoFriendMethods::UserIsFriend(int64_t userId) const { return Holds(_friends, userId); }
bool VexmoFriendMethods::UserIsBlocked(int64_t userId) const { return Holds(CachedBlockedList(), userId); }

void VexmoFriendMethods::OnLogin(const backend::LoginResult&) { LoadFriends().Catch(LogFailure); }

// Another device may have changed the lists.
void VexmoFriendMethods::TryRefreshData() {
  if (IsInitialized()) RefreshFriendsList(false).Catch(LogFailure);
}

void VexmoFriendMethods::OnLogout(bool clearPersistence) {
  SocialModule::OnLogout(clearPersistence);
  _friends.clear();
  _blocked.Reset();
  _lastRefresh.reset();
  _hasFriends = _hasBlocked = _isRefreshing = false;
}

Promise<Users> VexmoFriendMethods::RefreshFriendsList(bool forceRefresh) {
  if (_isRefreshing)
    return Promise<Users>::Rejected(std::runtime_error("Already refreshing")).Catch([](const auto&) {});
  if (!_friends.empty() && !forceRefresh && _lastRefresh && Clock::SinceStart() - *_lastRefresh < RefreshLimitSeconds) {
    Log::Information("[FriendsService] <color=#ff9900>Too soon to refresh friends list again</color>");
    return Promise<Users>::Resolved(_friends);
  }
  _lastRefresh = Clock::SinceStart();
  return LoadFriends();
}

Promise<Users> VexmoFriendMethods::LoadFriends() {
  UpdateFriendsRequest(true);
  const auto loaded = ListFriends()
                          .Then(Login(),
                                [this](const Users& friends) {
                                  _friends = friends;
                                  _hasFriends = true;
                                })
                          .Finally(Login(), [this] { UpdateFriendsRequest(false); });
  LoadBlocked();  // another device may have blocked somebody
  return loaded;
}

void VexmoFriendMethods::LoadBlocked() {
  const auto keep = [this](const Users& blocked) {
    _blocked.Tell(blocked);
    _hasBlocked = true;
  };
  ListBlocked().Then(Login(), keep).Catch(LogFailure);
}

void VexmoFriendMethods::UpdateFriendsRequest(bool isRefreshing) {
  _isRefreshing = isRefreshing;
  services::StateVersion::Raise();
}

Promise<Users> VexmoFriendMethods::ListFriends() { return SendLocalised(RequestVexmoGetFriends()).Then(UsersIn); }
Promise<Users> VexmoFriendMethods::ListBlocked() { return Send(RequestVexmoGetBlocked()).Then(UsersIn); }

Promise<std::optional<VexmoUser>> VexmoFriendMethods::FindUser(const std::string& username) {
  // Keyboards end a word that they complete with a blank.
  return SendLocalised(account::RequestVexmoFindUser{{}, std::string(Trim(username))}).Then(UserIn);
}

Promise<VexmoUser> VexmoFriendMethods::AddFriend(const VexmoUser& friendToAdd) {
  return Send(RequestVexmoAddFriend{{}, friendToAdd.userId})
      .Then(UserInOr(friendToAdd))
      .Then(Login(), [this](const VexmoUser& user) { KeepFriend(user); });
}

Promise<std::optional<VexmoUser>> VexmoFriendMethods::AddFriend(int64_t friendToAdd) {
  return Send(RequestVexmoAddFriend{{}, friendToAdd}).Then(UserIn).Then(Login(), [this](const auto& user) {
    if (user) KeepFriend(*user);
  });
}

void VexmoFriendMethods::KeepFriend(const VexmoUser& user) {
  if (UserIsFriend(user)) return;
  _friends.push_back(user);
  services::StateVersion::Raise();
  tracking::VXStatsService::Instance().TrackFriends();
}

Promise<VexmoUser> VexmoFriendMethods::RemoveFriend(const VexmoUser& friendToRemove) {
  return Send(RequestVexmoRemoveFriend{{}, friendToRemove.userId})
      .Then(UserInOr(friendToRemove))
      .Then(Login(), [this](const VexmoUser& user) {
        if (TakeOut(_friends, user.userId)) services::StateVersion::Raise();
      });
}

Promise<VexmoUser> VexmoFriendMethods::BlockUser(VexmoUser userToBlock) {
  const auto block = [userToBlock](Users& blocked) {
    if (!Holds(blocked, userToBlock.userId)) blocked.push_back(userToBlock);
  };
  return ChangeBlocked(block, Send(RequestVexmoBlockUser{{}, userToBlock.userId}).Then(UserInOr(userToBlock)));
}

Promise<VexmoUser> VexmoFriendMethods::UnblockUser(VexmoUser userToUnblock) {
  const auto unblock = [userId = userToUnblock.userId](Users& blocked) { TakeOut(blocked, userId); };
  return ChangeBlocked(unblock, Send(RequestVexmoUnblockUser{{}, userToUnblock.userId}).Then(UserInOr(userToUnblock)));
}

Promise<VexmoUser> VexmoFriendMethods::ChangeBlocked(services::Predicted<Users>::Change change,
                                                     const Promise<VexmoUser>& answer) {
  const auto sent = _blocked.Begin(std::move(change));
  return answer
      .Then(Login(),
            [this, sent](const VexmoUser&) {
              _blocked.Accept(sent);
              multiplayer::RefreshService::Instance().Refresh(true);  // a challenge goes with who sent it
            })
      .Catch(Login(), [this, sent](const std::exception&) { _blocked.Refuse(sent); });
}

const Register<VexmoFriendMethods> registered;

}  // namespace vexmo::social
