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
  const Users& CachedFriendList() const { return _friends; }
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

  // The friends change once the server has agreed.
  Promise<VexmoUser> AddFriend(const VexmoUser& friendToAdd);
  Promise<std::optional<VexmoUser>> AddFriend(int64_t friendToAdd);
  Promise<VexmoUser> RemoveFriend(const VexmoUser& friendToRemove);
  // The blocked players change at once, and back when the server refuses.
  Promise<VexmoUser> BlockUser(VexmoUser userToBlock);
  Promise<VexmoUser> UnblockUser(VexmoUser userToUnblock);

  void OnLogin(const backend::LoginResult&) override;
  void OnLogout(bool clearPersistence) override;

 protected:
  void TryRefreshData() override;

 private:
  Promise<Users> LoadFriends();
  void LoadBlocked();
  void UpdateFriendsRequest(bool isRefreshing);
  void KeepFriend(const VexmoUser& user);
  // Shows the change at once, and takes it back when the answer is a refusal.
  Promise<VexmoUser> ChangeBlocked(services::Predicted<Users>::Change change, const Promise<VexmoUser>& answer);

  Users _friends;  // raises the state's version when it changes, as the others do by themselves
  services::Predicted<Users> _blocked;
  std::optional<double> _lastRefresh;
  bool _hasFriends = false, _hasBlocked = false;  // have been loaded since the login
  bool _isRefreshing = false;
};

}  // namespace vexmo::social
