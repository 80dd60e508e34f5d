/*
 * Fits the party race to one player against one boss. The base drives the questions and calls the
 * overrides here for layout, timer, scoring and the decision. They share _gameData, which Init
 * sets, so Init must run before any question is shown.
 */
#pragma once

#include "party/round/RaceQuestionContainer.h"
#include "questions/timer/TimerLabel.h"
#include "questions/timer/TimerSwitcher.h"
#include "solo/single/boss/SingleModeAnswerController.h"
#include "solo/single/boss/SingleModeParticipantsView.h"

namespace vexmo::solo {

// The race against a boss.
class SingleModeBossQuestionContainer : public party::RaceQuestionContainer {
 public:
  // Changes gameData as well: the boss's answers are cut to the number of questions played.
  void Init(SingleModeGameData& gameData, SingleModeParticipantsView& participants);

  static constexpr auto Fields() {
    using C = SingleModeBossQuestionContainer;
    return ExtendFields<RaceQuestionContainer>(Field("timerSwitcher", &C::_timerSwitcher),
                                               Field("timerLabel", &C::_timerLabel),
                                               Field("markers", &C::_avatarAnswerController));
  }

 protected:
  using RaceQuestionContainer::Init;

  void OnSetAnswerLayout() override;
  void OnAnswersShown(int questionIndex) override;
  void ShowCategoryOf(const questions::QuestionDataModel& question) override;
  void ShowTimer(bool show, bool animated) override;

  // timeLeft is the share of the time that remains, not seconds, since the points are that share
  // of the timer score.
  void Score(int answerIndex, float timeLeft) override;
  // Asks the game data afresh on each call, so it reflects what Score wrote last.
  bool IsAhead() const override { return _gameData->DidPlayerWinAgainstBoss(); }
  void OnDecided(bool isWon) override;

 private:
  Ref<questions::TimerSwitcher> _timerSwitcher;
  Ref<questions::TimerLabel> _timerLabel;
  Ref<SingleModeAnswerController> _avatarAnswerController;
  Ref<SingleModeGameData> _gameData;
};

}  // namespace vexmo::solo
