#pragma once

#include "questions/timer/TimerController.h"
#include "questions/view/QuestionContainerBase.h"

namespace vexmo::party {

// Questions against a timer that starts when the answers stand, unless one was tapped on its way in.
class TimedQuestionContainer : public questions::QuestionContainerBase {
 public:
  void OnDisable() override { StopTimer(); }

  static constexpr auto Fields() {
    return ExtendFields<QuestionContainerBase>(Field("timer", &TimedQuestionContainer::_timerController));
  }

 protected:
  Routine DealNextCard();            // its category, the flip, and a moment to begin reading
  void NoteAnswer(int answerIndex);  // tracks the tap, or sounds the time-out

  void OnShowOpponentAnswers(int) override {}
  void OnAnswersShown(int) override;
  void StartQuestionTimer() override;
  void StopTimer() override;
  void OnTimeIsUp() override { OnAnswerButtonClick(questions::AnswerIndex::TimeOut); }
  void AddTimerListeners() override { _timerController->OnTimeIsUp.Add({this, &TimedQuestionContainer::OnTimeIsUp}); }

  Ref<questions::TimerController> _timerController;
  bool _isSettled = false;  // the question is answered or swapped
};

}  // namespace vexmo::party
