/*
 * Fills a row of icons with a player's best categories and extends the spoken heading with their
 * names. A loader covers the time until Init brings the statistics.
 */
#include "social/widgets/BestCategoryIconController.h"

#include "social/widgets/CategoryBadge.h"

namespace vexmo::social {

void BestCategoryIconController::Start() {
  // Init may run before Start; the loader must then stay hidden.
  if (!_hasStatistics) _loader->SetActive(true);
}

void BestCategoryIconController::Init(const VexmoUserStatisticsClassic& statistics) {
  _hasStatistics = true;
  _loader->SetActive(false);
  const auto best = statistics.GetSortedCategoriesStatistics();
  _spoken->SpokenText.clear();
  for (size_t i = 0; i < _categoryIcons.size(); ++i) {
    // All or nothing: two categories for three places give three placeholders.
    if (best.size() < _categoryIcons.size()) {
      SetIcon(i, _noCategorySprite, true);
      continue;
    }
    LoadCategoryBadge(best[i].categoryId, {this, [this, i](const SpriteRef& badge) { SetIcon(i, badge, false); }});
    _spoken->SpokenText = _spoken->Words() + (i == 0 ? ": " : ", ") + best[i].categoryName;
  }
}

void BestCategoryIconController::SetIcon(size_t index, const SpriteRef& sprite, bool isEmpty) {
  Image& icon = *_categoryIcons[index];
  icon.SetSprite(sprite);
  icon.SetAlpha(isEmpty ? 0.75f : 1);
  // Icons appear in turn: with a duration of 0.2 the third waits 0.4.
  Tween::Scale(icon.Object(), isEmpty ? 0.35f : 1.f, _animDur).Delay(_animDur * double(index));
}

const Register<BestCategoryIconController> registered;

}  // namespace vexmo::social
