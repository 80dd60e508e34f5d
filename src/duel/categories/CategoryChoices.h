/*
 * Holds the carousels and the measures they share. The place of the offered card and the distance
 * between cards are worked out here once, so that dealing, spinning in and spinning out agree on
 * where the row rests.
 */
#pragma once

#include "duel/categories/CategoryCarousel.h"
#include "questions/models/CategoryDataModel.h"

namespace vexmo::duel {

// Three categories to choose from, each in a carousel: the template "CategoryChoices".
class CategoryChoices : public Component {
 public:
  void BuildUI(const std::vector<questions::CategoryDataModel>& categories,
               Action<int> onTap);              // with the place of one
  void SpinCarousels(Action<> onStopped = {});  // told once for each
  void SpinOutCarousels();

  static constexpr auto Fields() {
    using C = CategoryChoices;
    return FieldTable(Field("carousels", &C::_categoryCarousels),
                      Field("cardsPerCarousel", &C::_numberOfCarouselOptions),
                      Field("cardSpacing", &C::_cardSpacingInCarousel), Field("cardWidth", &C::_categoryCardWidth));
  }

 private:
  CategoryCarousel::Maps CreateCarouselCategories(const std::string& offeredId) const;
  // The last card but one: place 3 of 5, with one more card beyond it for the overshoot to show.
  // It needs at least two cards.
  int OfferedPlace() const { return _numberOfCarouselOptions - 2; }
  // By default 860 + 50 = 910 from one card to the next.
  float Step() const { return _categoryCardWidth + _cardSpacingInCarousel; }

  std::vector<Ref<CategoryCarousel>> _categoryCarousels;
  int _numberOfCarouselOptions = 5;
  float _cardSpacingInCarousel = 50;
  float _categoryCardWidth = 860;
  // Empty until a tap, and again after each BuildUI.
  std::optional<size_t> _chosen;
};

}  // namespace vexmo::duel
