#pragma once

#include "party/SingleModeViewComponent.h"
#include "quizzes/daily_quiz/round/DailyQuizQuestionContainer.h"

namespace vexmo::quizzes {

// Each attempt is played on a board of its own, so that nothing of the last one shows.
class DailyQuizQuestionViewComponent : public party::SingleModeViewComponent {
 public:
  using Listener = DailyQuizQuestionContainer::Listener;

  void Show(std::shared_ptr<DailyQuizGameData> data, Listener won, Listener finished);

  static constexpr auto Fields() {
    return ExtendFields<SingleModeViewComponent>(Field("board", &DailyQuizQuestionViewComponent::_boardTemplate));
  }

 private:
  Ref<DailyQuizQuestionContainer> _boardTemplate, _board;
};

}  // namespace vexmo::quizzes
