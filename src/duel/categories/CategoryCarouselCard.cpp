/*
 * Fills one card and animates its fading and lifting. Cards are used again for other categories,
 * so SetData also undoes what Lift and an earlier tap action have left.
 */
#include "duel/categories/CategoryCarouselCard.h"

#include "engine/motion/Tween.h"
#include "engine/objects/ComponentClass.h"

namespace vexmo::duel {

void CategoryCarouselCard::SetData(const questions::CategorySpriteMap& map, Action<> onTap) {
  _gradient->SetGradientColors(map.GetLeftColor(), map.GetRightColor());
  _title->Content = map.GetName();
  _badge->SetSprite(map.GetSprite());

  _rim->SetActive(false);
  _face->Transform.Scale = {1, 1, 1};
  Object().Name = onTap ? "Offered" : "Passing";
  _button->IsInteractable = bool(onTap);
  _spoken->SetEnabled(bool(onTap));
  // Without this, a card that is filled again would also run the action of its earlier category.
  _button->OnClick.Clear();
  if (onTap) _button->OnClick.Add(std::move(onTap));
}

void CategoryCarouselCard::FadeTo(float alpha, double seconds) {
  // A fade still running would compete with the new one for the same alpha.
  Tween::StopAllOf(*_group);
  Tween::Alpha(*_group, alpha, seconds);
}

void CategoryCarouselCard::Lift() {
  _rim->SetActive(true);
  Tween::Scale(*_face, 1.06f, 0.1).Ease(Ease::OutBack);
}

const Register<CategoryCarouselCard> registered;

}  // namespace vexmo::duel
