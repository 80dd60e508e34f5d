#pragma once

namespace vexmo::account {

// The server takes this session no longer, as when the password was changed on another device.
void LogOutUnasked();
// Whether that is why the player has to log in again; true once, for whoever tells them.
bool TakeUnaskedLogout();

}  // namespace vexmo::account
