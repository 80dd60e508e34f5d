#pragma once

#include "questions/modular/GenericQuestionContainerBase.h"
#include "ui/views/UIViewController.h"

namespace vexmo::quizzes {

struct DailyQuestionQuestionViewModel : ui::IViewModel {
  questions::QuestionDataModel QuestionModel;
  questions::CategoryDataModel CategoryDataModel;
  Action<bool> OnAnswered;  // with whether it was right, while the answer still shows
  Action<questions::GameEndData> OnGameEnd;
};

// Asks one day's question, and closes itself.
class DailyQuestionQuestionViewController : public ui::UIViewController {
 public:
  void SetModel(const ui::ViewModelRef& viewModel) override;

  static constexpr auto Fields() {
    return ExtendFields<UIViewController>(Field("container", &DailyQuestionQuestionViewController::_container));
  }

 private:
  Ref<questions::GenericQuestionContainerBase> _container;
};

}  // namespace vexmo::quizzes
