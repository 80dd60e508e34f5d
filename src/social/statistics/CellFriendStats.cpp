#include "social/statistics/CellFriendStats.h"

namespace vexmo::social {

const RegisterComponent<CellFriendStats> cellFriendStats("CellFriendStats");

void CellFriendStats::Init(account::VexmoUser user, int wins, int draws, int losses) {
  _friendAvatar->SetAvatar(user.GetCosmeticsData());
  _friendName->Content = user.username.value_or("");
  _statsComponent->Init(wins, draws, losses);
}

}  // namespace vexmo::social
