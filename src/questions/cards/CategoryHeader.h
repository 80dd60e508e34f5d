/*
 * Pairs a text with a background image, both filled through the field table, and lets one call to
 * Show set the name and both colours together.
 */
#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"

namespace vexmo::questions {

// A category's name on its colour.
class CategoryHeader : public Component {
 public:
  void Show(std::string_view name, Colour colour);

  static constexpr auto Fields() {
    using H = CategoryHeader;
    return FieldTable(Field("text", &H::_categoryText), Field("background", &H::_categoryBackground));
  }

 private:
  Ref<Text> _categoryText;
  Ref<Image> _categoryBackground;
};

}  // namespace vexmo::questions
