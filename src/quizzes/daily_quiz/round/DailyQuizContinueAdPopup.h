#pragma once

#include "events/energy/GenericContinueAdPopup.h"
#include "solo/widgets/SingleModeCorrectAnswerCounter.h"

namespace vexmo::quizzes {

struct DailyQuizContinueAdPopupModel : events::GenericContinueAdPopupModel {
  int QuestionCount = 0;
  int QuestionsAnswered = 0;
};

// The offer of a continue for a video, with how far the player had come.
class DailyQuizContinueAdPopup : public events::GenericContinueAdPopup {
 public:
  void SetModel(const ui::ViewModelRef& viewModel) override;

  static constexpr auto Fields() {
    return ExtendFields<GenericContinueAdPopup>(Field("counter", &DailyQuizContinueAdPopup::_counter));
  }

 private:
  Ref<solo::SingleModeCorrectAnswerCounter> _counter;
};

}  // namespace vexmo::quizzes
