#pragma once

#include "shell/newgame/friends/SocialRow.h"
#include "ui/lists/BaseScroller.h"
#include "ui/lists/cells/CellDataKinds.h"

// What the new-game menu and the social tab share of their lists of friends.
namespace vexmo::shell {

struct NoFriendsFoundCellData : ui::FixedCellData<450> {};

// Each with what can be done with them next, sorted by that. `onTap` hears of the card's button.
SmallCells MakeFriendCards(const std::vector<account::VexmoUser>& users, const Action<SocialCell&>& onTap);

// By ear a search ends at whom it has found, as soon as the list shows them.
void ReadSearchResult(ui::ScrollerBase& list);

}  // namespace vexmo::shell
