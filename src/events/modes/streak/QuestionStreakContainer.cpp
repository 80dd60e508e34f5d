/*
 * Plays a streak from the category card to the registered result. Judge counts right answers and
 * points, then OnAnswerSelected branches: a right answer leads by button to the next question or,
 * once complete, to the popup, and a wrong one to the offer to continue or to a button that ends
 * the run. Continuing swaps the failed question for a spare, so the count of right answers matches
 * the current index whenever a question is open. Giving up, completing and running out of event
 * time all end in EndRun.
 */
#include "events/modes/streak/QuestionStreakContainer.h"

#include "economy/currency/ChangeCurrencyBalanceData.h"
#include "engine/core/Log.h"
#include "events/modes/ContinueOffer.h"
#include "events/modes/RunRules.h"
#include "events/modes/streak/CompleteStreakPopup.h"
#include "solo/widgets/QuestionFailedContainer.h"
#include "tracking/CrashReportModule.h"
#include "tracking/Tracking.h"
#include "tracking/typed/TrackingApi.h"
#include "ui/system/UISystem.h"

namespace vexmo::events {

using questions::AnswerIndex;
using questions::CardStack;
using tracking::EventPurchaseType;

namespace {

void Note(const std::string& step) { tracking::CrashReportModule::Log("QuestionStreakContainer." + step); }

}  // namespace

void QuestionStreakContainer::StartQuestionFlow(std::shared_ptr<QuestionStreakViewModel> model, std::string name,
                                                SpriteRef icon) {
  _model = std::move(model);
  _categoryName = std::move(name);
  _categoryIcon = std::move(icon);
  // The list may be longer than the run: what lies behind MaxQuestions serves as spares. The
  // controller has checked that this entry exists and is at least 1.
  InitRun(_model->Questions, _model->LevelConfig.QuestionParams.MaxQuestions->front(), _model->CategoryModels);
  _failedContainer->Init(
      OfferContinue(_model->GlobalConfig, {.Reason = economy::ChangeCoinBalanceData::EventQuestionStreakContinue,
                                           .VideoPlacement = "RVStreakContinue",
                                           .OnPaid = {this, &QuestionStreakContainer::OnContinueByPurchase},
                                           .OnWatched = {this, &QuestionStreakContainer::OnContinueByAd},
                                           .OnGivenUp = {this, &QuestionStreakContainer::EndRun}}));
  _streakDisplayer->Init(_questionCount, *_model);

  Note(fmt::format("StartQuestionFlow, QI = {}", _currentQuestionIndex));
  ShowTimer(false, false);
  ShowCategoryOf(_questions.front());
  ShowCategoryCard();
  // The first question waits for this button, so the player sees its category beforehand.
  ShowContinueButton({this, &QuestionStreakContainer::ShowNextQuestion});
}

void QuestionStreakContainer::ShowCategoryOf(const questions::QuestionDataModel& question) {
  const auto& category =
      CardStack::CategoryOrFirst(_categoriesData, question, "[QS] Can't find category in _categoriesData");
  _card->Front().SetContent(category);
  OnNewQuestion(category.id);
}

void QuestionStreakContainer::OnSetAnswerLayout() {
  Note(fmt::format("OnSetAnswerLayout, QI = {}", _currentQuestionIndex));
  TimedQuestionContainer::OnSetAnswerLayout();
}

std::optional<bool> QuestionStreakContainer::Judge(int answerIndex) {
  if (answerIndex != AnswerIndex::Correct) return false;
  // Each earlier question was answered rightly or swapped, so both numbers should agree here. If 3
  // answers were right and the index says 4, the index goes back to 3 before the count becomes 4.
  if (_correctAnswers != _currentQuestionIndex) {
    Log::Error(
        "QuestionStreakContainer.OnCorrectAnswer: _correctAnswers ({}) != _currentQuestionIndex({}). "
        "Applying correction.",
        _correctAnswers, _currentQuestionIndex);
    _currentQuestionIndex = _correctAnswers;
  }
  ++_correctAnswers;
  // The points depend on the timer's value at this moment, so it has to be read while judging and
  // not later in the flow.
  if (const auto& scoring = _model->TimeBasedConfig)
    _timeBasedScore += TimeBasedScore(*scoring, _timer->GetCurrentNormValue());
  return true;
}

// Two goals can complete a run. With MaxScore 100 and 10 questions, 105 points after 6 right
// answers are enough; with MaxScore 0 or no time-based scoring, all 10 must be right.
bool QuestionStreakContainer::IsComplete() const {
  const auto& scoring = _model->TimeBasedConfig;
  const bool hasReachedTarget = scoring && scoring->MaxScore > 0 && _timeBasedScore >= scoring->MaxScore;
  return hasReachedTarget || _correctAnswers >= _questionCount;
}

// Every end of a streak counts as won, with its score.
void QuestionStreakContainer::OnDecided(bool) { _model->OnScored(true, Score()); }

// The action passed in is not used; the continue button or the offer leads on instead.
void QuestionStreakContainer::OnAnswerSelected(int answerIndex, int questionIndex, Action<>) {
  const bool isCorrect = answerIndex == AnswerIndex::Correct;
  Note(fmt::format("OnAnswerSelected, QI = {}", questionIndex));
  ShowTimer(false, true);
  _streakDisplayer->MarkQuestion(isCorrect, questionIndex, _correctAnswers, Score());
  isCorrect ? OnCorrectAnswer() : OnWrongAnswer();
}

void QuestionStreakContainer::OnCorrectAnswer() {
  Note(fmt::format("OnCorrectAnswer: {}, QI = {}", _correctAnswers, _currentQuestionIndex));
  // Once the event is over the button ends the run, and what was scored so far still counts.
  IsEventStillActive() ? ShowContinueButton({this, &QuestionStreakContainer::GoOn}) : SetEndedButtonState();
}

void QuestionStreakContainer::GoOn() {
  IsComplete() ? ShowCompletePopup() : AnimateHideQuestion(true, {this, &QuestionStreakContainer::ShowNextQuestion});
}

void QuestionStreakContainer::ShowCompletePopup() {
  const auto popup = std::make_shared<CompleteStreakModel>();
  popup->ContinueCallback = {this, &QuestionStreakContainer::EndRun};
  popup->Icon = _model->MultipleCategories ? _model->AlternativeSprite : _categoryIcon;
  popup->CategoryName = _categoryName;
  popup->Score = Score();
  // Must name the same goal that IsComplete tests. With time-based scoring but no MaxScore this is
  // 0, and the popup shows the score alone.
  popup->MaxScore = _model->TimeBasedConfig ? _model->TimeBasedConfig->MaxScore : _questionCount;
  ui::UISystem::Instance()->ShowPopup<CompleteStreakPopup>(popup);
}

void QuestionStreakContainer::OnWrongAnswer() {
  Note(fmt::format("OnWrongAnswer: {}, QI = {}", _correctAnswers, _currentQuestionIndex));
  // Without a spare question a paid continue would have nothing to swap in, so no offer is made
  // and the button ends the run.
  if (!SwapQuestionAvailable() || !IsStillWorthPlaying()) return SetEndedButtonState();
  tracking::TrackingApi::Trackeconomy_precursor("wrong_answer", "play_questionsterak");
  _failedContainer->Show();
}

void QuestionStreakContainer::OnContinueByPurchase(int price) {
  OnContinue();
  tracking::Tracking::TrackEventContinuePurchased(EventPurchaseType::Coins, price, _currentQuestionIndex + 1);
}

void QuestionStreakContainer::OnContinueByAd() {
  _failedContainer->Hide();
  // After a video the player moves on by button, and the swap waits for that press; after a
  // purchase it happens at once.
  ShowContinueButton({this, &QuestionStreakContainer::OnContinue});
  tracking::Tracking::TrackEventContinuePurchased(EventPurchaseType::RV, 1, _currentQuestionIndex + 1);
}

void QuestionStreakContainer::OnContinue() {
  // Needed for the purchase; on the way from a video the container is hidden already.
  _failedContainer->Hide();
  PrepareForNextQuestion();
  AnimateHideQuestion(true, {this, &QuestionStreakContainer::ShowNextQuestion});
}

void QuestionStreakContainer::PrepareForNextQuestion() {
  // The index is read before ReplaceQuestion runs, as declarators are evaluated in order. So the
  // mark removed below is that of the failed question, whatever the swap does to the index.
  const int failed = _currentQuestionIndex, spare = ReplaceQuestion();
  Note(fmt::format("Swapping QI = {} with SI {}", failed, spare));
  _streakDisplayer->UnmarkQuestion(failed);
}

// True means that the result is already handed in and the caller must not go on with the run.
bool QuestionStreakContainer::LeaveIfEventIsOver() {
  if (IsEventStillActive()) return false;
  EndRun();
  return true;
}

void QuestionStreakContainer::EndRun() {
  // Stops what is still running first, so that no routine carries the run on after its result.
  StopRoutines();
  _model->OnRegisterResult(true, Score());
}

void QuestionStreakContainer::CardButtonClick() {
  // A right answer to index 3 makes the count 4, while after a wrong one both are 3. The click is
  // then swallowed, leaving the way on to the offer or the end button.
  const bool wasWrong = _correctAnswers == _currentQuestionIndex;
  if (!wasWrong) TimedQuestionContainer::CardButtonClick();
}

const Register<QuestionStreakContainer> registered;

}  // namespace vexmo::events
