/*
 * Keeps the player's friends and blocked users, loads both lists from the server and changes them
 * one user at a time. LoadFriends fetches both, and RefreshFriendsList stands before it to hold
 * back needless calls. Adding, removing, blocking and unblocking all go through Change, which
 * begins the change on the list and accepts or refuses it when the answer comes. The continuations
 * that touch this state are given Login(), and OnLogout clears the lists and flags.
 */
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
  // An id of 0 means that the answer holds no user.
  return answer.User.userId == 0 ? std::nullopt : std::optional(answer.User);
}

auto UserInOr(const VexmoUser& given) {
  // Takes a copy of the user, since the answer arrives after the caller's reference may be gone.
  return [given](const VexmoUserResponse& answer) { return UserIn(answer).value_or(given); };
}

bool Holds(const Users& users, int64_t userId) { return std::ranges::count(users, userId, &VexmoUser::userId) > 0; }

auto Adding(const VexmoUser& user) {
  return [user](Users& users) {
    // Adding somebody who is already there changes nothing, so the change can be applied twice
    // without a double entry.
    if (!Holds(users, user.userId)) users.push_back(user);
  };
}

auto TakingOut(const VexmoUser& user) {
  // The id is all that is needed, so the whole user isn't kept.
  return [id = user.userId](Users& users) {
    std::erase_if(users, [id](const VexmoUser& each) { return each.userId == id; });
  };
}

void RefreshChallenges(const VexmoUser&) {  // a challenge goes with who sent it
  multiplayer::RefreshService::Instance().Refresh(true);
}

void LogFailure(const std::exception& error) { Log::Warning("[FriendsService] {}", error.what()); }

}  // namespace

VexmoFriendMethods& VexmoFriendMethods::Instance() { return Assets::Named<VexmoFriendMethods>("VexmoFriendMethods"); }

bool VexmoFriendMethods::UserIsFriend(int64_t userId) const { return Holds(CachedFriendList(), userId); }
bool VexmoFriendMethods::UserIsBlocked(int64_t userId) const { return Holds(CachedBlockedList(), userId); }

void VexmoFriendMethods::OnLogin(const backend::LoginResult&) { LoadFriends().Catch(LogFailure); }

// Another device may have changed the lists.
void VexmoFriendMethods::TryRefreshData() {
  // Not forced, so the time limit in RefreshFriendsList applies.
  if (IsInitialized()) RefreshFriendsList(false).Catch(LogFailure);
}

void VexmoFriendMethods::OnLogout(bool clearPersistence) {
  SocialModule::OnLogout(clearPersistence);
  _friends.Reset();
  _blocked.Reset();
  _lastRefresh.reset();
  // _isRefreshing has to go too: while it is set, RefreshFriendsList turns down every call.
  _hasFriends = _hasBlocked = _isRefreshing = false;
}

Promise<Users> VexmoFriendMethods::RefreshFriendsList(bool forceRefresh) {
  // While one refresh runs, no second one is sent, not even with forceRefresh.
  if (_isRefreshing)
    return Promise<Users>::Rejected(std::runtime_error("Already refreshing")).Catch([](const auto&) {});
  // Holds back only an unforced call with friends already cached: 2 seconds after the last refresh
  // it gets the cached list, after 4 a new request. An empty list is asked for again without a
  // wait.
  if (!CachedFriendList().empty() && !forceRefresh && _lastRefresh &&
      Clock::SinceStart() - *_lastRefresh < RefreshLimitSeconds) {
    Log::Information("[FriendsService] <color=#ff9900>Too soon to refresh friends list again</color>");
    return Promise<Users>::Resolved(CachedFriendList());
  }
  // Noted before the answer, so a refresh that fails counts towards the limit as well. The load in
  // OnLogin skips this line and doesn't start the limit.
  _lastRefresh = Clock::SinceStart();
  return LoadFriends();
}

Promise<Users> VexmoFriendMethods::LoadFriends() {
  // Set before the request is made; Finally clears it after success and failure alike, so a failed
  // load doesn't block later ones.
  UpdateFriendsRequest(true);
  const auto loaded = ListFriends()
                          .Then(Login(),
                                [this](const Users& friends) {
                                  _friends.Tell(friends);
                                  _hasFriends = true;
                                })
                          .Finally(Login(), [this] { UpdateFriendsRequest(false); });
  // Not part of the returned promise: a failure here is only logged, and callers who wait for
  // friends don't wait for this.
  LoadBlocked();  // another device may have blocked somebody
  return loaded;
}

void VexmoFriendMethods::LoadBlocked() {
  const auto keep = [this](const Users& blocked) {
    _blocked.Tell(blocked);
    // Set only once an answer has come, which tells an empty list from one not yet loaded.
    _hasBlocked = true;
  };
  ListBlocked().Then(Login(), keep).Catch(LogFailure);
}

void VexmoFriendMethods::UpdateFriendsRequest(bool isRefreshing) {
  _isRefreshing = isRefreshing;
  // Raised at the start and at the end of a load, as the flag changes both times.
  services::StateVersion::Raise();
}

Promise<Users> VexmoFriendMethods::ListFriends() { return SendLocalised(RequestVexmoGetFriends()).Then(UsersIn); }
Promise<Users> VexmoFriendMethods::ListBlocked() { return Send(RequestVexmoGetBlocked()).Then(UsersIn); }

// Gives an empty optional, not a failure, when the answer holds no user.
Promise<std::optional<VexmoUser>> VexmoFriendMethods::FindUser(const std::string& username) {
  // Keyboards end a word that they complete with a blank.
  return SendLocalised(account::RequestVexmoFindUser{{}, std::string(Trim(username))}).Then(UserIn);
}

Promise<VexmoUser> VexmoFriendMethods::AddFriend(const VexmoUser& friendToAdd) {
  // Asked before Change puts the user on the list, so that adding an existing friend again isn't
  // counted below.
  const bool isNew = !UserIsFriend(friendToAdd);
  return Change(_friends, Adding(friendToAdd),
                Send(RequestVexmoAddFriend{{}, friendToAdd.userId}).Then(UserInOr(friendToAdd)))
      .Then(Login(), [isNew](const VexmoUser&) {
        if (isNew) tracking::VXStatsService::Instance().TrackFriends();
      });
}

Promise<VexmoUser> VexmoFriendMethods::RemoveFriend(const VexmoUser& friendToRemove) {
  return Change(_friends, TakingOut(friendToRemove),
                Send(RequestVexmoRemoveFriend{{}, friendToRemove.userId}).Then(UserInOr(friendToRemove)));
}

// Changes _blocked alone and leaves _friends as it is. The challenges are refreshed after the
// answer, as those of this user may come or go with it.
Promise<VexmoUser> VexmoFriendMethods::BlockUser(const VexmoUser& userToBlock) {
  return Change(_blocked, Adding(userToBlock),
                Send(RequestVexmoBlockUser{{}, userToBlock.userId}).Then(UserInOr(userToBlock)))
      .Then(Login(), RefreshChallenges);
}

Promise<VexmoUser> VexmoFriendMethods::UnblockUser(const VexmoUser& userToUnblock) {
  return Change(_blocked, TakingOut(userToUnblock),
                Send(RequestVexmoUnblockUser{{}, userToUnblock.userId}).Then(UserInOr(userToUnblock)))
      .Then(Login(), RefreshChallenges);
}

// The list is captured by reference and used when the answer comes, so it has to be a member such
// as _friends or _blocked, not a local. The value from Begin ties the answer to its own change
// when several are under way.
Promise<VexmoUser> VexmoFriendMethods::Change(List& list, List::Change change, const Promise<VexmoUser>& answer) {
  const auto sent = list.Begin(std::move(change));
  return answer
      .Then(Login(),
            [&list, sent](const VexmoUser& user) {
              // Replaces the entry with the same id by the user in the answer; where none matches,
              // nothing is added.
              list.Accept(sent, [&](Users& users) {  // the server knows more of them
                for (VexmoUser& each : users)
                  if (each.userId == user.userId) each = user;
              });
            })
      .Catch(Login(), [&list, sent](const std::exception&) { list.Refuse(sent); });
}

const Register<VexmoFriendMethods> registered;

}  // namespace vexmo::social
