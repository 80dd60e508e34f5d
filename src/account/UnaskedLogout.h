#pragma once

namespace vexmo::account {

enum class UnaskedLogout { None, EndedElsewhere, AccountDeleted };

// The server takes this session no longer, as when the password was changed on another device.
void LogOutUnasked(UnaskedLogout reason);
// Why the player has to log in again; once, for whoever tells them.
UnaskedLogout TakeUnaskedLogout();

}  // namespace vexmo::account
