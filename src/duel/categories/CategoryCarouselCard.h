#pragma once

#include "engine/canvas/Button.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "platform/ScreenReaderElement.h"
#include "questions/categories/CategorySpriteMap.h"
#include "ui/widgets/looks/UIGradient.h"

namespace vexmo::duel {

// A category as it rolls by in a carousel: the template "CategoryCarouselCard".
class CategoryCarouselCard : public Component {
 public:
  void SetData(const questions::CategorySpriteMap& map, Action<> onTap);  // without an action it can't be tapped
  bool IsTappable() const { return _button->IsInteractable; }
  void FadeTo(float alpha, double seconds);
  void Lift();  // it has been chosen

  static constexpr auto Fields() {
    using C = CategoryCarouselCard;
    return FieldTable(Field("gradient", &C::_gradient), Field("title", &C::_title), Field("badge", &C::_badge),
                      Field("button", &C::_button), Field("group", &C::_group), Field("spoken", &C::_spoken),
                      Field("face", &C::_face), Field("rim", &C::_rim));
  }

 private:
  Ref<ui::UIGradient> _gradient;
  Ref<Text> _title;
  Ref<Image> _badge;
  Ref<Button> _button;
  Ref<CanvasGroup> _group;
  Ref<platform::ScreenReaderElement> _spoken;
  Ref<GameObject> _face, _rim;
};

}  // namespace vexmo::duel
