/*
 * Shows a place as a medal if there is a sprite for it, else on a coloured background; a null
 * sprite decides between the two.
 */
#include "social/leaderboards/LeaderboardEntryPositionComponent.h"

#include "ui/widgets/looks/Colors.h"

namespace vexmo::social {

void LeaderboardEntryPositionComponent::Set(int position, bool isLocalUser) {
  const SpriteRef medal = GetMedalSprite(position);
  _medal->Object().SetActive(bool(medal));
  _medal->SetSprite(medal);
  _positionBackground->Object().SetActive(!medal);
  _positionBackground->SetColour(isLocalUser ? ui::Colors::TerracotaColor : ui::Colors::ClearBlueColor);
  _positionText->Content = std::to_string(position);
}

SpriteRef LeaderboardEntryPositionComponent::GetMedalSprite(int position) const {
  // Places count from 1 and sprites from 0: with three sprites, place 3 takes index 2, while 0 and
  // 4 get none.
  return position >= 1 && position <= std::ssize(_medalSprites) ? _medalSprites[position - 1] : nullptr;
}

const Register<LeaderboardEntryPositionComponent> registered;

}  // namespace vexmo::social
