/*
 * Dresses a map node according to the level at its index in the chapter being looked at. The base
 * class draws the common part first, then the background, category badge and boss icon are laid
 * over it. Completed nodes show neither badge nor boss.
 */
#include "solo/single/map/SingleModeLevelView.h"

#include "questions/categories/CategorySpriteMapper.h"
#include "solo/popups/BossInfoPopup.h"
#include "solo/single/SingleModeService.h"
#include "ui/system/UISystem.h"

namespace vexmo::solo {

void SingleModeLevelView::ShowBossInfo(const SingleModeLevelConfig& level) {
  ui::UISystem::Instance()->ShowPopup<BossInfoPopup>(
      std::make_shared<BossInfoPopupModel>(level.bossId, level.bossMessageKey), false);
}

void SingleModeLevelView::Init(int levelIndex, bool completed, bool isEndLevel) {
  const SingleModeLevelConfig& level = SingleModeService::Instance().GetCurrentSeenChapter().levels.at(levelIndex);
  Show(levelIndex, completed, isEndLevel, level.Rewards);

  const auto& sprites = completed ? _completedSprites : _sprites;
  // A type without a sprite of its own, or a level with rewards, keeps the background it has after
  // Show.
  if (const auto own = sprites.find(std::string(NameOf(level.levelType)));
      own != sprites.end() && level.Rewards.empty())
    _background->SetSprite(own->second);

  const bool showsCategory = level.levelType == SingleModeLevelType::PreDeterminedCategory && !completed;
  _categoryBadge->Object().SetActive(showsCategory);
  if (showsCategory) {
    // Categories are counted from zero in the level but from one in the mapper: 0 looks up "1".
    _categoryBadge->SetSprite(questions::CategorySpriteMapper::Instance()
                                  .GetMap(std::to_string(level.preDeterminedCategory + 1))
                                  ->GetBadge());
    _levelNumber->SetColour(_categoryNumberColour);
  }

  const bool showsBoss = level.levelType == SingleModeLevelType::Boss && !completed;
  _bossIcon->SetBossIcon(level.bossId);
  _bossIcon->Object().SetActive(showsBoss);
  // Init may run again on the same node, and the old handler would then open the popup of another
  // level.
  _exclamationButton->OnClick.Clear();
  if (showsBoss) _exclamationButton->OnClick.Add([level] { ShowBossInfo(level); });
}

const Register<SingleModeLevelView> registered;

}  // namespace vexmo::solo
