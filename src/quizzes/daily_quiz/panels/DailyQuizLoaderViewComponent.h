#pragma once

#include "party/SingleModeViewComponent.h"
#include "quizzes/daily_quiz/DailyQuizGameData.h"

namespace vexmo::quizzes {

// Shown while a tier's questions are fetched.
class DailyQuizLoaderViewComponent : public party::SingleModeViewComponent {
 public:
  void Show(std::shared_ptr<DailyQuizGameData> data, Action<bool> onComplete);  // whether any came

 private:
  Routine Load(std::shared_ptr<DailyQuizGameData> data, Action<bool> onComplete);
};

}  // namespace vexmo::quizzes
