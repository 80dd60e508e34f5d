#include "social/spare/CellFriendStats.h"

namespace vexmo::social {

void CellFriendStats::Init(account::VexmoUser user, int wins, int draws, int losses) {
  _friendAvatar->SetAvatar(user.GetCosmeticsData());
  _friendName->Content = user.username.value_or("");
  _statsComponent->Init(wins, draws, losses);
}

const Register<CellFriendStats> registered;

}  // namespace vexmo::social
