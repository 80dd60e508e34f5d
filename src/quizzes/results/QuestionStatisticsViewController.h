#pragma once

#include "quizzes/results/QuizHeading.h"
#include "ui/lists/BaseScrollerViewController.h"

namespace vexmo::quizzes {

struct QuestionStatisticsViewModel : ui::IViewModel {
  std::string QuizId;
};

class QuestionStatisticsViewScroller : public ui::BaseScroller<QuestionStatisticsViewModel> {
  void AddCells() override;
};

// Every question of a finished quiz, with what the player and the country answered.
class QuestionStatisticsViewController
    : public ui::BaseScrollerViewController<QuestionStatisticsViewModel, QuestionStatisticsViewScroller> {
 public:
  void SetModel(const ui::ViewModelRef& viewModel) override;

  static constexpr auto Fields() {
    return ExtendFields<BaseScrollerViewController>(Field("heading", &QuestionStatisticsViewController::_heading));
  }

 private:
  Ref<QuizHeading> _heading;
};

}  // namespace vexmo::quizzes
