#include "social/statistics/FriendStatsComponent.h"

namespace vexmo::social {

const RegisterComponent<FriendStatsComponent> friendStatsComponent("FriendStatsComponent");

void FriendStatsComponent::Init(int wins, int draws, int losses) {
  _winsText->Content = std::to_string(wins);
  _drawsText->Content = std::to_string(draws);
  _lossesText->Content = std::to_string(losses);
}

}  // namespace vexmo::social
