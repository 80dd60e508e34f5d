#pragma once

#include "connector/records/Users.h"
#include "server/Handlers.h"

namespace vexmo::server {

// Accounts are told apart by their names, whatever the case. What is taken or unfit is refused.
int64_t Register(Call& call, const std::string& name);
void Rename(Call& call, int64_t userId, const std::string& name);
void SetPassword(Call& call, int64_t userId, const std::string& password);
bool HasPassword(Call& call, int64_t userId, const std::string& password);
void RefuseBanned(Call& call, int64_t userId);

// A device belongs to everybody who logged in on it.
void AddDevice(Call& call, int64_t userId, const std::string& device);
std::vector<int64_t> AccountsOf(Call& call, const std::string& device);

// What everybody may know of a player; the id alone of somebody without an account.
connector::User UserOf(Call& call, int64_t userId);
// The player's own account, without a session.
connector::SessionUser SessionUserOf(Call& call, int64_t userId);

}  // namespace vexmo::server
