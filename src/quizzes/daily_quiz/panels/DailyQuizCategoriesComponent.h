#pragma once

#include "duel/categories/CategoryChoices.h"
#include "party/SingleModeViewComponent.h"
#include "quizzes/daily_quiz/DailyQuizGameData.h"
#include "solo/widgets/RerollButtons.h"

namespace vexmo::quizzes {

// Three categories for the next tier. They are stored until one is picked, so that leaving is no free reroll.
class DailyQuizCategoriesComponent : public party::SingleModeViewComponent {
 public:
  void Show(std::shared_ptr<DailyQuizGameData> data, Action<> onComplete);

  static constexpr auto Fields() {
    using C = DailyQuizCategoriesComponent;
    return ExtendFields<SingleModeViewComponent>(Field("choices", &C::_categoryChoices),
                                                 Field("rerolls", &C::_rerollButtons));
  }

 private:
  void Draw(const std::vector<std::string>& excluded);
  void OnReroll(int price);
  void ShowCategories();
  void OnCategoryButtonClick(int optionIndex);

  Ref<duel::CategoryChoices> _categoryChoices;
  Ref<solo::RerollButtons> _rerollButtons;
  std::shared_ptr<DailyQuizGameData> _data;
  std::vector<questions::CategoryDataModel> _offered;
  Action<> _onComplete;
};

}  // namespace vexmo::quizzes
