#include "social/statistics/FriendStatsComponent.h"

namespace vexmo::social {

void FriendStatsComponent::Init(int wins, int draws, int losses) {
  _winsText->Content = std::to_string(wins);
  _drawsText->Content = std::to_string(draws);
  _lossesText->Content = std::to_string(losses);
}

const Register<FriendStatsComponent> registered;

}  // namespace vexmo::social
