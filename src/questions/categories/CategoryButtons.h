#pragma once

#include "engine/input/PointerHandlers.h"
#include "questions/categories/CategoryOptionButton.h"
#include "questions/models/CategoryDataModel.h"

namespace vexmo::questions {

// A round picker of three categories, to the right, below and to the left: the template "CategoryPicker".
class CategoryButtons : public Component, public ClickHandler {
 public:
  static int GetSectorForVector(Vector2 fromCentre);

  void BuildUI(const std::vector<CategoryDataModel>& categories, Action<int> click);  // called with the place of one

  void OnPointerClick(const PointerEvent& event) override;

  static constexpr auto Fields() { return FieldTable(Field("options", &CategoryButtons::_options)); }

 private:
  std::vector<Ref<CategoryOptionButton>> _options;
  Action<int> _buttonClick;
};

using OldCategoryButtons = CategoryButtons;

}  // namespace vexmo::questions
