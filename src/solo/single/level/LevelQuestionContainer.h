#pragma once

#include "questions/timer/TimerController.h"
#include "questions/view/QuestionContainerBase.h"
#include "solo/single/SingleModeGameData.h"

namespace vexmo::solo {

// What the questions of both kinds of level share: a timer that starts when the answers stand, unless one was tapped
// on its way in.
class LevelQuestionContainer : public questions::QuestionContainerBase {
 public:
  void OnDisable() override { StopTimer(); }

  static constexpr auto Fields() {
    return ExtendFields<QuestionContainerBase>(Field("timer", &LevelQuestionContainer::_timerController));
  }

 protected:
  static constexpr float UsualSeconds = 20;

  void InitLevel(SingleModeGameData& gameData);  // with as many of the fetched questions as the level asks
  void DownloadPictures();                       // anew, for the questions as they are now
  void ShowCategoryOf(const questions::QuestionDataModel& question);
  void NoteAnswer(int answerIndex);  // tracks the tap, or sounds the time-out

  void OnShowOpponentAnswers(int) override {}
  void OnAnswersShown(int) override;
  void StartQuestionTimer() override;
  float GetTimerDuration() const override { return UsualSeconds; }
  void StopTimer() override;
  void OnTimeIsUp() override { OnAnswerButtonClick(questions::AnswerIndex::TimeOut); }
  void AddTimerListeners() override { _timerController->OnTimeIsUp.Add({this, &LevelQuestionContainer::OnTimeIsUp}); }

  Ref<questions::TimerController> _timerController;
  Ref<SingleModeGameData> _gameData;
  bool _isSettled = false;  // the question is answered or swapped
};

}  // namespace vexmo::solo
