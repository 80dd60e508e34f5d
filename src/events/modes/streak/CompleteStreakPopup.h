/*
 * Declares the popup for a completed streak and the model that carries its texts, icon and
 * callback; closing and the score line come from RunWonPopup.
 */
#pragma once

#include "engine/canvas/Image.h"
#include "events/modes/RunWonPopup.h"

namespace vexmo::events {

struct CompleteStreakModel : ui::IViewModel {
  Action<> ContinueCallback;
  SpriteRef Icon;
  std::string CategoryName;
  int Score = 0;
  // The points to reach or the number of questions; below 1 the score stands alone.
  int MaxScore = 0;
};

class CompleteStreakPopup : public RunWonPopup {
 public:
  void SetModel(const ui::ViewModelRef& viewModel) override;

  static constexpr auto Fields() {
    using P = CompleteStreakPopup;
    return ExtendFields<RunWonPopup>(Field("categoryName", &P::_categoryName), Field("icon", &P::_icon));
  }

 private:
  Ref<Text> _categoryName;
  Ref<Image> _icon;
};

}  // namespace vexmo::events
