#pragma once

#include "connector/records/Users.h"
#include "connector/records/Wallet.h"
#include "server/core/Handlers.h"

namespace vexmo::server {

// A new player has a little of some currencies.
int64_t BalanceOf(Call& call, int64_t userId, int currency);
// Takes it away when it is negative. Refuses what the wallet doesn't hold, or has no room for.
void ChangeBalance(Call& call, int64_t userId, int currency, int64_t amount);
std::vector<connector::CommerceWallet> WalletsOf(Call& call, int64_t userId, const std::vector<int>& currencies);
// Empties the wallets of one account into another's. What every new player is given isn't brought along, or each new
// account would be a source of money: an untouched account ends up with just the balances of the first.
void MoveBalances(Call& call, int64_t from, int64_t to);

std::vector<connector::Item> InventoryOf(Call& call, int64_t userId);
// False, and nothing changes, when the player has too few to take away.
bool ChangeInventory(Call& call, int64_t userId, const std::string& productName, int count);

// Both changes tell the player's other devices. This tells the one that asks, too, where its answer doesn't.
void NotifyOfBelongings(Call& call, int64_t userId, bool isInAnswer);

}  // namespace vexmo::server
