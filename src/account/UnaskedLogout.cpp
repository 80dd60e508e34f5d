/*
 * Keeps the reason for a forced logout across the change of scene.
 */
#include "account/UnaskedLogout.h"

#include "engine/core/ProcessWide.h"
#include "engine/objects/Scenes.h"

namespace vexmo::account {

namespace {
struct Last {
  UnaskedLogout logout = UnaskedLogout::None;
};
}  // namespace

void LogOutUnasked(UnaskedLogout reason) {
  // Stored before the scene is loaded, so the scene can already ask for it.
  ProcessWide<Last>().logout = reason;
  Scenes::Load("LogoutScene");
}

// Reading also resets, so a second call gets None.
UnaskedLogout TakeUnaskedLogout() { return std::exchange(ProcessWide<Last>().logout, UnaskedLogout::None); }

}  // namespace vexmo::account
