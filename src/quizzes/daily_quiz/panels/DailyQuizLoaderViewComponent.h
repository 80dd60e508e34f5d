#pragma once

#include "quizzes/daily_quiz/DailyQuizGameData.h"
#include "solo/widgets/SingleModeViewComponent.h"

namespace vexmo::quizzes {

// Shown while a tier's questions are fetched.
class DailyQuizLoaderViewComponent : public solo::SingleModeViewComponent {
 public:
  void Show(std::shared_ptr<DailyQuizGameData> data, Action<bool> onComplete);  // whether any came

 private:
  Routine Load(std::shared_ptr<DailyQuizGameData> data, Action<bool> onComplete);
};

}  // namespace vexmo::quizzes
