/*
 * Draws a node from its level's state and rewards, switching parts on and off so that it can be
 * called again on the same node.
 */
#include "solo/map/MapLevelView.h"

#include "engine/objects/GameObject.h"

namespace vexmo::solo {

void MapLevelView::Show(int levelIndex, bool completed, bool isEndLevel,
                        const std::vector<SingleModeLevelRewardConfig>& rewards) {
  const bool isReward = !rewards.empty(), hasOne = rewards.size() == 1;
  _levelNumber->Content = std::to_string(levelIndex + 1);
  _levelNumber->SetColour(completed ? _completedColour : _numberColour);
  _levelNumber->Object().SetActive(!isReward);
  const SpriteRef& ahead = isReward ? _rewardSprite : _notCompletedSprite;
  // Completion is asked first, then whether there is a reward, which gives four backgrounds.
  _background->SetSprite(!completed ? ahead : isReward ? _collectedSprite : _completedSprite);

  _rewardIcon->Object().SetActive(hasOne && !completed);
  _rewardAmount->Object().SetActive(hasOne && !completed);
  if (hasOne) {
    // An icon that doesn't exist leaves the sprite as it was.
    if (Sprite::Exists(rewards.front().Icon)) _rewardIcon->SetSprite(rewards.front().Icon);
    _rewardAmount->Content = std::to_string(rewards.front().Amount);
  }
  // Several rewards don't fit the one icon and amount, so the box stands for them until they are
  // collected.
  _mysteryBox->SetActive(isReward && !hasOne && !completed);
  _endIcon->SetActive(isEndLevel);
}

}  // namespace vexmo::solo
