#pragma once

#include <map>
#include <string>

namespace vexmo::account {

// How many of each boost the player has in Blaster. Beside "Bomb" stands what each device has gained and used of it, as
// "Bomb+1f3a90" and "Bomb-1f3a90". Those only grow, so that what several devices did adds up in any order.
using Boosts = std::map<std::string, int>;

void ChangeBoosts(Boosts& boosts, const std::string& name, int amount);  // here
void AddChanges(Boosts& boosts, const Boosts& other);                    // those that it doesn't have yet

}  // namespace vexmo::account
