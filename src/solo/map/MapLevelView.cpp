#include "solo/map/MapLevelView.h"

#include "engine/objects/GameObject.h"

namespace vexmo::solo {

void MapLevelView::Show(int levelIndex, bool completed, bool isEndLevel,
                        const std::vector<SingleModeLevelRewardConfig>& rewards) {
  const bool hasOneReward = rewards.size() == 1, hasBox = rewards.size() > 1 && !completed;
  _levelNumber->Content = std::to_string(levelIndex + 1);
  _levelNumber->SetColour(completed ? _completedColour : _numberColour);
  _levelNumber->Object().SetActive(!hasOneReward && !hasBox);
  _background->SetSprite(!rewards.empty() ? _rewardSprite : completed ? _completedSprite : _notCompletedSprite);

  _rewardIcon->Object().SetActive(hasOneReward && !completed);
  _rewardAmount->Object().SetActive(hasOneReward && !completed);
  if (hasOneReward) {
    if (Sprite::Exists(rewards.front().Icon)) _rewardIcon->SetSprite(rewards.front().Icon);
    _rewardAmount->Content = std::to_string(rewards.front().Amount);
  }
  _mysteryBox->SetActive(hasBox);
  _endIcon->SetActive(isEndLevel);
}

}  // namespace vexmo::solo
