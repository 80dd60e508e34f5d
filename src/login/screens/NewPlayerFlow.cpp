/*
 * Sorts new players into three groups and remembers the draw. The status lives in the process and
 * the group also in the preferences, so SetPlayerStatus has to run before the questions: until
 * then they all answer no.
 */
#include "login/screens/NewPlayerFlow.h"

#include "engine/core/ProcessWide.h"
#include "engine/core/Random.h"
#include "engine/data/Preferences.h"
#include "tracking/typed/TrackingApi.h"

namespace vexmo::login {

namespace {
constexpr const char* GroupKey = "newPlayerTestGroup";
constexpr const char* AutoLogin = "newPlayer_autoLogin";
constexpr const char* GuestFirst = "newPlayer_guestFirst";

struct Status {
  bool isNewPlayer = false;
  std::string group;
};

std::string DrawGroup() {
  const double draw = Random::Fraction();
  // 0.2 gives AutoLogin, 0.5 GuestFirst and 0.9 the control group. The 3.0 matters: 1 / 3 in whole
  // numbers would be 0.
  return draw < 1 / 3.0 ? AutoLogin : draw < 2 / 3.0 ? GuestFirst : "newPlayer_control";
}
}  // namespace

bool NewPlayerFlow::IsNewPlayer() { return ProcessWide<Status>().isNewPlayer; }
std::string NewPlayerFlow::AssignedGroup() { return ProcessWide<Status>().group; }

void NewPlayerFlow::SetPlayerStatus(bool isNewPlayer) {
  Status& status = ProcessWide<Status>();
  status.isNewPlayer = isNewPlayer;
  if (!isNewPlayer) return;
  // Draws just once: a stored group is kept and read back.
  if (!Preferences::Has(GroupKey)) Preferences::SetText(GroupKey, DrawGroup());
  status.group = Preferences::GetText(GroupKey);
}

bool NewPlayerFlow::IsNewPlayerWithGuestFirst() { return IsNewPlayer() && AssignedGroup() == GuestFirst; }
bool NewPlayerFlow::IsNewPlayerWithAutoLogin() { return IsNewPlayer() && AssignedGroup() == AutoLogin; }

void NewPlayerFlow::Finish() {
  if (!IsNewPlayer()) return;
  tracking::TrackingApi::TrackNewPlayerRegistered(AssignedGroup());
  // Makes a second Finish do nothing, so the group is reported once.
  SetPlayerStatus(false);
}

}  // namespace vexmo::login
