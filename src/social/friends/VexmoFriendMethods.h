#pragma once

#include "account/VexmoUser.h"
#include "services/caching/Predicted.h"
#include "social/SocialModule.h"

namespace vexmo::social {

using account::VexmoUser;

// The player's friends and blocked players. Both lists are loaded at the login, and screens read them here.
class VexmoFriendMethods : public SocialModule {
 public:
  using Users = std::vector<VexmoUser>;

  static VexmoFriendMethods& Instance();

  bool IsInitialized() const { return _hasFriends && _hasBlocked; }
  bool IsRefreshing() const { return _isRefreshing; }
  const Users& CachedFriendList() const { return *_friends.Current(); }
  const Users& CachedBlockedList() const { return *_blocked.Current(); }
  bool UserIsFriend(int64_t userId) const;
  bool UserIsFriend(const VexmoUser& user) const { return UserIsFriend(user.userId); }
  bool UserIsBlocked(int64_t userId) const;
  bool UserIsBlocked(const VexmoUser& user) const { return UserIsBlocked(user.userId); }

  // Refused while a load is under way. Without force, a list of the last three seconds is answered as it is.
  Promise<Users> RefreshFriendsList(bool forceRefresh);
  // These leave the cached lists alone.
  Promise<Users> ListFriends();
  Promise<Users> ListBlocked();
  Promise<std::optional<VexmoUser>> FindUser(const std::string& username);  // by the whole name

  // The lists change at once, and back when the server refuses.
  Promise<VexmoUser> AddFriend(const VexmoUser& friendToAdd);
  Promise<VexmoUser> RemoveFriend(const VexmoUser& friendToRemove);
  Promise<VexmoUser> BlockUser(const VexmoUser& userToBlock);
  Promise<VexmoUser> UnblockUser(const VexmoUser& userToUnblock);

  void OnLogin(const backend::LoginResult&) override;
  void OnLogout(bool clearPersistence) override;

 protected:
  void TryRefreshData() override;

 private:
  Promise<Users> LoadFriends();
  void LoadBlocked();
  void UpdateFriendsRequest(bool isRefreshing);
  using List = services::Predicted<Users>;
  Promise<VexmoUser> Change(List& list, List::Change change, const Promise<VexmoUser>& answer);

  List _friends, _blocked;
  std::optional<double> _lastRefresh;
  bool _hasFriends = false, _hasBlocked = false;  // have been loaded since the login
  bool _isRefreshing = false;
};

}  // namespace vexmo::social
