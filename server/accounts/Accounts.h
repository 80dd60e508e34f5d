#pragma once

#include "connector/records/Users.h"
#include "server/core/Handlers.h"

namespace vexmo::server {

constexpr int64_t FirstCastId = 1'000'000'001;  // people have the ids below it

int64_t RegisterNameless(Call& call);  // with a made-up name, and no password that opens it
// Accounts are told apart by their names, whatever the case. What is taken or unfit is refused.
void Rename(Call& call, int64_t userId, const std::string& name);
// The same for a name that a player thought of: those with a "#" are the server's to give.
void ChooseName(Call& call, int64_t userId, const std::string& name);
// One of the server's own, such as guest#57, which nobody can keep from it: where it is taken, it gets a longer end.
void GiveName(Call& call, int64_t userId, std::string name);
void SetEmail(Call& call, int64_t userId, const std::string& email);  // empty for none
void SetPassword(Call& call, int64_t userId, const std::string& password);
// After a change of the password: all but the session and the device that asked have to know the new one.
void ShutOutOthers(Call& call, int64_t userId, const connector::RequestMembers& asker);
// Whether it is the player's, or a mailed one. That takes the old one's place then, and whoever else was in is out.
bool TryPassword(Call& call, int64_t userId, const std::string& password);

std::optional<int64_t> AccountNamed(Call& call, const std::string& name);
std::optional<int64_t> AccountThatLooksLike(Call& call, const std::string& name);  // so that nobody imitates another
std::optional<int64_t> AccountWithEmail(Call& call, const std::string& email);
bool HasAccount(Call& call, int64_t userId);
void RefuseBanned(Call& call, int64_t userId);
void RefuseInvalidEmail(const std::string& email);
// Whom a request is about has an account, and isn't the one who asks.
void RequireOtherPlayer(Call& call, int64_t userId);

// A device belongs to everybody who logged in on it.
void AddDevice(Call& call, int64_t userId, const std::string& device);
std::vector<int64_t> AccountsOf(Call& call, const std::string& device);
// Adds the device, and tells it the account with the password by which it logs in.
connector::SessionUser HandToDevice(Call& call, int64_t userId, const std::string& device);
bool IsDevicePassword(Call& call, int64_t userId, const std::string& password);

// What everybody may know of a player; the id alone of somebody without an account.
connector::User UserOf(Call& call, int64_t userId);
// The player's own account, without a session.
connector::SessionUser SessionUserOf(Call& call, int64_t userId);

}  // namespace vexmo::server
