#pragma once

namespace vexmo::account {

// Gives the folders below what they ask of the account and of the player's settings.
void Start();

}  // namespace vexmo::account
