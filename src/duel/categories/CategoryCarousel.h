#pragma once

#include "duel/categories/CategoryCarouselCard.h"
#include "engine/motion/Tween.h"

namespace vexmo::duel {

// A row of cards that spins in and stops on one of them.
class CategoryCarousel : public Component {
 public:
  using Maps = std::vector<const questions::CategorySpriteMap*>;

  // The cards stand `step` apart, and only the offered one can be tapped.
  void SetData(const Maps& maps, size_t offered, float step, const Action<>& onTap);
  void SpinCarousel(float startX, float targetX, Action<> onComplete);
  void SpinOutCarousel(float targetX);
  void Answer(bool isChosen);  // its card is lifted, or the row steps back

  static constexpr auto Fields() {
    using C = CategoryCarousel;
    return FieldTable(Field("card", &C::_cardTemplate), Field("group", &C::_canvasGroup),
                      Field("animationLength", &C::_animationLength), Field("animationDelay", &C::_animationDelay));
  }

 private:
  void BeginSpin();
  Tween MoveTo(float x, double seconds);

  Ref<CategoryCarouselCard> _cardTemplate;
  Ref<CanvasGroup> _canvasGroup;
  float _animationLength = 1;
  float _animationDelay = 0.4f;
  std::vector<Ref<CategoryCarouselCard>> _cards;
};

}  // namespace vexmo::duel
