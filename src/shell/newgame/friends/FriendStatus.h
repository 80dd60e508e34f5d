#pragma once

#include "multiplayer/rooms/IRoom.h"
#include "shell/newgame/friends/SocialCell.h"
#include "ui/lists/cells/CellDataKinds.h"

// What the new-game menu and the social tab share of their lists of friends.
namespace vexmo::shell {

// In the order of the lists.
enum class FriendStatus { ReceivedInvite, CanInvite, SentInvite, CantSendInvite, Playing };

struct NoFriendsFoundCellData : ui::FixedCellData<450> {};

// A running duel gives CantSendInvite.
FriendStatus GetFriendStatus(const std::vector<multiplayer::RoomPtr>& classicRooms, int64_t userId);
// With its face and texts; the button's look and action are the list's.
std::shared_ptr<SmallCellData> MakeFriendCard(const account::VexmoUser& user, FriendStatus status);
void ShowAlreadyInvited(const account::VexmoUser& user);

}  // namespace vexmo::shell
