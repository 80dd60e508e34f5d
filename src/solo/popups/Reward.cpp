/*
 * Fills in one reward; the overload for a config looks up its sprite by name and leaves the rest
 * to the other.
 */
#include "solo/popups/Reward.h"

namespace vexmo::solo {

void Reward::Init(const SingleModeLevelRewardConfig& reward) {
  Init(Sprite::Exists(reward.Icon) ? Sprite::Named(reward.Icon) : nullptr, reward.Amount);
}

void Reward::Init(SpriteRef sprite, int amount) {
  if (sprite) _icon->SetSprite(std::move(sprite));  // else the template's present
  _amount->Content = std::to_string(amount);
}

const Register<Reward> registered({"LevelReward"});

}  // namespace vexmo::solo
