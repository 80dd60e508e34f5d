#include "account/VexmoUserExtensions.h"

#include "account/LocalPlayer.h"
#include "account/seams/FriendList.h"

namespace vexmo::account {

namespace {
constexpr int UnplayedRating = 1000;

}  // namespace

VexmoUser VexmoUserExtensions::GetLocalUser() { return UserData().GetUser(); }
int64_t VexmoUserExtensions::GetLocalUserId() { return UserData().GetUserId(); }
std::string VexmoUserExtensions::GetPushToken() { return UserData().GetToken(); }

bool VexmoUserExtensions::IsFriend(const VexmoUser& user) {
  const auto* friends = services::Seam<FriendList>::Get();
  return friends && friends->Contains(user.userId);
}

bool VexmoUserExtensions::IsGuest() { return UserData().GetUsername().value_or("").starts_with("guest#"); }
bool VexmoUserExtensions::IsRemoved(std::string_view username) { return username.starts_with("removed#"); }
bool VexmoUserExtensions::UserHavePlayedClassicGame() { return UserData().GetRating() != UnplayedRating; }

}  // namespace vexmo::account
