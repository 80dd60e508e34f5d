#pragma once

#include "questions/cards/CategoryHeader.h"

namespace vexmo::questions {

// One third of the picker.
class CategoryOptionButton : public CategoryHeader {
 public:
  void Init(std::string_view text, Colour colour) { Show(text, colour); }
  void SetBadge(const SpriteRef& badge) { _badge->SetSprite(badge); }

  static constexpr auto Fields() {
    return ExtendFields<CategoryHeader>(Field("badge", &CategoryOptionButton::_badge));
  }

 private:
  Ref<Image> _badge;
};

}  // namespace vexmo::questions
