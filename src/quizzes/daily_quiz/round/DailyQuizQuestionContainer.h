/*
 * Declares the container that plays one tier of the daily quiz, and the result it reports. Play
 * takes the data and two listeners: the first hears of a win as soon as it is decided, the second
 * of the end of the round, won or lost. Both receive the same result object, which is filled in as
 * the round goes on.
 */
#pragma once

#include "economy/counters/CurrencyCounter.h"
#include "questions/view/TimedQuestionContainer.h"
#include "quizzes/daily_quiz/DailyQuizGameData.h"
#include "quizzes/daily_quiz/DailyQuizStarsCounter.h"
#include "solo/widgets/QuestionFailedContainer.h"
#include "solo/widgets/SingleModeCorrectAnswerCounter.h"
#include "ui/views/UIViewController.h"

namespace vexmo::quizzes {

// The defaults describe a round that is lost at the first question without any continue.
struct DailyQuizRoundResult {
  bool success = false;
  int paidContinues = 0;  // free ones too
  int rewardedVideoContinues = 0;
  // The number of questions on a win. After giving up it is the index of the failed question, so
  // failing the fourth gives 3.
  int score = 0;
};

// Plays one tier, which is won when every question is answered rightly. A continue puts a spare question in the place
// of a failed one.
class DailyQuizQuestionContainer : public questions::TimedQuestionContainer {
 public:
  using Listener = Action<const DailyQuizRoundResult&>;

  // Has to come before the other calls, which read _data without a check. It resets the result and
  // calls OnShown itself.
  void Play(std::shared_ptr<DailyQuizGameData> data, Listener onWon, Listener onRoundCompleted);

  void OnShown() override;
  void OnDestroy() override;

  static constexpr auto Fields() {
    using C = DailyQuizQuestionContainer;
    return ExtendFields<TimedQuestionContainer>(Field("counter", &C::_counter), Field("stars", &C::_stars),
                                                Field("coins", &C::_coins), Field("failed", &C::_failedContainer),
                                                Field("videoPopup", &C::_videoPopup));
  }

 protected:
  void ShowCategoryOf(const questions::QuestionDataModel& question) override;
  int Alternatives() const override;
  void OnDecided(bool isWon) override;
  void OnAnswerSelected(int answerIndex, int questionIndex, Action<> onConfirmed) override;

 private:
  bool HasEventEnded() const;
  solo::QuestionFailedOffer MakeFailedOffer();
  void OnBoosterUsed(int price, int usedTimes);
  void OfferVideo();
  void Continue();
  void GiveUp();
  void CompleteRound();

  Ref<solo::SingleModeCorrectAnswerCounter> _counter;
  Ref<DailyQuizStarsCounter> _stars;
  Ref<economy::CurrencyCounter> _coins;
  Ref<solo::QuestionFailedContainer> _failedContainer;
  Ref<ui::UIViewController> _videoPopup;

  // Null until Play. Shared, so the data lives at least as long as this container needs it.
  std::shared_ptr<DailyQuizGameData> _data;
  Listener _onWon, _onRoundCompleted;  // the second while the round runs
  DailyQuizRoundResult _result;
};

}  // namespace vexmo::quizzes
