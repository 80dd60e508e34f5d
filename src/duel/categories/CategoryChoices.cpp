/*
 * Deals one carousel for each category and surrounds the offered card with random others that only
 * roll by. BuildUI comes first, then SpinCarousels brings the cards in. A tap is remembered in
 * _chosen before it is passed on, so that SpinOutCarousels can show which carousel won.
 */
#include "duel/categories/CategoryChoices.h"

#include "engine/core/Random.h"
#include "engine/objects/ComponentClass.h"
#include "questions/categories/CategorySpriteMapper.h"

namespace vexmo::duel {

void CategoryChoices::BuildUI(const std::vector<questions::CategoryDataModel>& categories, Action<int> onTap) {
  _chosen.reset();
  for (size_t option = 0; option < _categoryCarousels.size(); ++option) {
    CategoryCarousel& carousel = *_categoryCarousels[option];
    // Carousels beyond the number of categories are hidden.
    carousel.Object().SetActive(option < categories.size());
    if (option < categories.size())
      carousel.SetData(CreateCarouselCategories(categories[option].id), OfferedPlace(), Step(),
                       {this, [this, onTap, option] {
                          _chosen = option;
                          onTap(int(option));
                        }});
  }
}

CategoryCarousel::Maps CategoryChoices::CreateCarouselCategories(const std::string& offeredId) const {
  const auto& catalogue = questions::CategorySpriteMapper::Instance();
  const auto* offered = catalogue.GetMap(offeredId);
  auto others = catalogue.GetAllCategoryMapsForLanguage();
  // Otherwise the offered category could also roll by as a card that can't be tapped.
  std::erase(others, offered);
  Random::Shuffle(others);

  CategoryCarousel::Maps maps;
  // With five places, place 3 is the offered one. If there are just two others, places 0, 1, 2 and
  // 4 show others 0, 1, 0 and 0.
  for (int place = 0; place < _numberOfCarouselOptions; ++place)
    maps.push_back(place == OfferedPlace() || others.empty() ? offered : others[place % others.size()]);
  return maps;
}

void CategoryChoices::SpinCarousels(Action<> onStopped) {
  // The same offset at which SetData puts the offered card in view.
  const float rest = -Step() * OfferedPlace();
  for (const auto& carousel : _categoryCarousels) carousel->SpinCarousel(rest + Random::Whole(800), rest, onStopped);
}

void CategoryChoices::SpinOutCarousels() {
  for (size_t option = 0; option < _categoryCarousels.size(); ++option) {
    _categoryCarousels[option]->SpinOutCarousel(-Step());
    // Without a choice, as when a reroll replaces the cards, the carousels leave with no winner or
    // loser.
    if (_chosen) _categoryCarousels[option]->Answer(option == _chosen);
  }
}

const Register<CategoryChoices> registered;

}  // namespace vexmo::duel
