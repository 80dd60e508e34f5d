#include "account/UnaskedLogout.h"

#include "engine/core/ProcessWide.h"
#include "engine/objects/Scenes.h"

namespace vexmo::account {

namespace {
struct Unasked {
  bool wasLoggedOut = false;
};
}  // namespace

void LogOutUnasked() {
  ProcessWide<Unasked>().wasLoggedOut = true;
  Scenes::Load("LogoutScene");
}

bool TakeUnaskedLogout() { return std::exchange(ProcessWide<Unasked>().wasLoggedOut, false); }

}  // namespace vexmo::account
