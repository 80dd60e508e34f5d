#include "login/screens/NewPlayerFlow.h"

#include "engine/core/ProcessWide.h"
#include "engine/core/Random.h"
#include "engine/data/Preferences.h"

namespace vexmo::login {

namespace {
constexpr const char* GroupKey = "newPlayerTestGroup";
constexpr const char* GuestFirst = "newPlayer_guestFirst";

struct Status {
  bool isNewPlayer = false;
  std::string group;
};

std::string DrawGroup() {
  const double draw = Random::Fraction();
  return draw < 1 / 3.0 ? "newPlayer_autoLogin" : draw < 2 / 3.0 ? GuestFirst : "newPlayer_control";
}
}  // namespace

bool NewPlayerFlow::IsNewPlayer() { return ProcessWide<Status>().isNewPlayer; }
std::string NewPlayerFlow::AssignedGroup() { return ProcessWide<Status>().group; }

void NewPlayerFlow::SetPlayerStatus(bool isNewPlayer) {
  Status& status = ProcessWide<Status>();
  status.isNewPlayer = isNewPlayer;
  if (!isNewPlayer) return;
  if (!Preferences::Has(GroupKey)) Preferences::SetText(GroupKey, DrawGroup());
  status.group = Preferences::GetText(GroupKey);
}

bool NewPlayerFlow::IsNewPlayerWithGuestFirst() { return IsNewPlayer() && AssignedGroup() == GuestFirst; }

}  // namespace vexmo::login
