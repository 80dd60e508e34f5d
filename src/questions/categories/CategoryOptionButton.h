/*
 * Adds a badge, a rim and a fade to the category header; Init sets the text and resets the look,
 * and Answer then marks the choice.
 */
#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "questions/cards/CategoryHeader.h"

namespace vexmo::questions {

// One third of the picker.
class CategoryOptionButton : public CategoryHeader {
 public:
  void Init(std::string_view text, Colour colour);
  // Init doesn't touch the badge, so a reused button needs this call as well.
  void SetBadge(const SpriteRef& badge) { _badge->SetSprite(badge); }
  void Answer(bool isChosen);  // grows, or steps back

  static constexpr auto Fields() {
    return ExtendFields<CategoryHeader>(Field("badge", &CategoryOptionButton::_badge),
                                        Field("group", &CategoryOptionButton::_group),
                                        Field("rim", &CategoryOptionButton::_rim));
  }

 private:
  Ref<Image> _badge;
  Ref<CanvasGroup> _group;
  Ref<GameObject> _rim;
};

}  // namespace vexmo::questions
