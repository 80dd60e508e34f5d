#pragma once

#include "questions/cards/CategoryHeader.h"

namespace vexmo::questions {

// One third of the picker.
class CategoryOptionButton : public CategoryHeader {
 public:
  void Init(std::string_view text, Colour colour) { Show(text, colour); }
};

}  // namespace vexmo::questions
