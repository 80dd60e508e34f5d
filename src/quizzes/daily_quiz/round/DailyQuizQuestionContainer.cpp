/*
 * Runs one round of the daily quiz, from Play to a single report through _onRoundCompleted. A
 * right answer leads to the next question or, after the last one, to CompleteRound. A wrong one
 * brings up the failed offer while the event is open: a booster or a video leads on through
 * Continue, and giving up ends the round. _result gathers the score and the continues on the way,
 * and the service is told whenever the player's run stops or resumes.
 */
#include "quizzes/daily_quiz/round/DailyQuizQuestionContainer.h"

#include "ads/PlacementName.h"
#include "economy/currency/ChangeCurrencyBalanceData.h"
#include "economy/rewards/EntryFee.h"
#include "quizzes/daily_quiz/DailyQuizService.h"
#include "quizzes/daily_quiz/round/DailyQuizContinueAdPopup.h"
#include "solo/widgets/Purchases.h"
#include "tracking/Tracking.h"
#include "tracking/typed/TrackingApi.h"
#include "tracking/typed/TrackingApiHelper.h"
#include "ui/system/UISystem.h"

namespace vexmo::quizzes {

using questions::AnswerIndex;
using tracking::Tracking;
using tracking::TrackingApiHelper;

namespace {

constexpr const char* ContinueReason = economy::ChangeCoinBalanceData::ReasonDailyQuizContinue;

DailyQuizService& Service() { return DailyQuizService::Instance(); }

}  // namespace

// Walking out of a question ends the run.
void DailyQuizQuestionContainer::OnDestroy() {
  // _onRoundCompleted is empty before Play and again after CompleteRound, so only a round that is
  // still going ends the run here. The backend is tested before the service is asked, as it may be
  // gone when the app closes.
  if (_onRoundCompleted && !_isSettled && backend::Vantor::HasInstance() && Service().WarmedUp())
    Service().SetIsOnARun(false, true);
}

void DailyQuizQuestionContainer::Play(std::shared_ptr<DailyQuizGameData> data, Listener onWon,
                                      Listener onRoundCompleted) {
  _data = std::move(data);
  _onWon = std::move(onWon);
  _onRoundCompleted = std::move(onRoundCompleted);
  // Starts from zero, so that a second Play on this object does not inherit the continues of the
  // first.
  _result = {};
  InitRun(_data->Questions.value(), _data->TierConfig.questionCount,
          {_data->CategoryData.begin(), _data->CategoryData.end()});

  ShowTimer(false, false);
  _coins->Init(services::CurrencyType::Coins, Object().GetComponentInParents<ui::UIViewController>(), true,
               [](services::CurrencyType) { solo::OpenCoinShop(); });
  _stars->Init(_data->CurrentTierNumber, false);
  // The offer reads the tier's settings from _data, which must therefore be set by now.
  _failedContainer->Init(MakeFailedOffer());
  OnShown();
}

void DailyQuizQuestionContainer::OnShown() {
  _failedContainer->Object().SetActive(false);
  _counter->Init(_questionCount);
  _counter->FadeIn(0.5f);
  ShowCategoryOf(_questions.front());
  // The first question waits for two steps: the category card has to be shown, and then the player
  // has to press continue.
  ShowCategoryCard({this, [this] { ShowContinueButton({this, &DailyQuizQuestionContainer::NextQuestion}); }});
}

void DailyQuizQuestionContainer::ShowCategoryOf(const questions::QuestionDataModel& question) {
  _card->Front().SetContent(
      questions::CardStack::CategoryOrFirst(_categoriesData, question, "Using fallback category in DailyQuiz"));
}

int DailyQuizQuestionContainer::Alternatives() const {
  // The tier decides for each question how many answers to hide: out of four, hiding one leaves
  // three.
  return AnswerIndex::Count - _data->TierConfig.GetAmountOfAnswersToHide(_currentQuestionIndex);
}

bool DailyQuizQuestionContainer::HasEventEnded() const { return Service().HasEnded(_data->InstanceId); }

void DailyQuizQuestionContainer::OnDecided(bool isWon) {
  // A loss only ends the run here. The round itself stays open, since a continue can still resume
  // it.
  if (!isWon) return Service().SetIsOnARun(false, false);
  _result.success = true;
  // A win means that every question was passed, so the score is the full count. _onWon hears of it
  // here, while _onRoundCompleted waits until the player has moved on.
  _result.score = _questionCount;
  _onWon(_result);
}

void DailyQuizQuestionContainer::OnAnswerSelected(int answerIndex, int questionIndex, Action<> onConfirmed) {
  const bool isCorrect = answerIndex == AnswerIndex::Correct;
  NoteAnswer(answerIndex);
  isCorrect ? _counter->AddCorrectAnswer()
            : tracking::TrackingApi::Trackeconomy_precursor("wrong_answer", "play_dailyquiz");
  // While the event is open, a wrong answer hands over to the failed offer, and onConfirmed is not
  // called. Once the event has ended no continue can be used, so the answer goes on to the
  // continue button and the end of the round.
  if (!isCorrect && !HasEventEnded()) return _failedContainer->Show();

  // Runs after the question has been hidden. onConfirmed comes first, before the next question
  // starts or the result is reported.
  const auto goOn = [this, isCorrect, questionIndex, onConfirmed] {
    onConfirmed();
    if (isCorrect && !IsLastQuestion()) return NextQuestion();
    // The index counts from zero: a right answer to the last of seven questions has index 6 and
    // gives 7, the same score that OnDecided sets for a win.
    _result.score = questionIndex + 1;
    CompleteRound();
  };
  ShowContinueButton({this, [this, goOn] { AnimateHideQuestion(true, {this, goOn}); }});
}

solo::QuestionFailedOffer DailyQuizQuestionContainer::MakeFailedOffer() {
  // Default settings stand in when the service has no config. The offer is built once for each
  // Play, but canUse asks again at each use whether the event has ended.
  const DailyQuizConfig config = Service().Config() ? *Service().Config() : DailyQuizConfig();
  return {.booster = {.freeCount = _data->TierConfig.freeContinues,
                      .prices = config.continueCost,
                      .trackingId = ContinueReason,
                      .trackingIdFree = TrackingApiHelper::FreeContinue,
                      .canUse = {this, [this] { return !HasEventEnded(); }},
                      .onOver = {this, &DailyQuizQuestionContainer::GiveUp}},
          .chanceOfVideo = config.ChanceToGetContinuePopup,
          .videoOfferCap = config.ContinuePopupViewCap,
          .onContinue = {this, &DailyQuizQuestionContainer::OnBoosterUsed},
          .onGiveUp = {this, [this](bool) { GiveUp(); }},
          .offerVideo = {this, &DailyQuizQuestionContainer::OfferVideo}};
}

void DailyQuizQuestionContainer::OnBoosterUsed(int price, int) {
  ++_result.paidContinues;
  // Tracked before Continue, which swaps the question: CurrentQuestion() is still the failed one
  // here.
  Tracking::TrackDailyQuizContinuePressed(_data->CurrentTierNumber, CurrentQuestion().questionCategoryId, price,
                                          _currentQuestionIndex, Service().GetCurrentWinStreak(_data->InstanceId));
  Continue();
}

void DailyQuizQuestionContainer::OfferVideo() {
  // With the event over or no video on offer there is nothing to show, so the round ends as if the
  // player had declined.
  if (HasEventEnded() || !solo::IsVideoOffered(ads::PlacementName::RewardedVideoDailyQuizContinue)) return GiveUp();
  const auto model = std::make_shared<DailyQuizContinueAdPopupModel>();
  model->PlacementName = ads::PlacementName::RewardedVideoDailyQuizContinue;
  model->QuestionCount = _questionCount;
  // The index of the failed question equals the number of questions passed: failing at index 3
  // marks three on the popup's counter.
  model->QuestionsAnswered = _currentQuestionIndex;
  model->IsOffered = {this, [this] { return !HasEventEnded(); }};
  model->OnDeclined = {this, &DailyQuizQuestionContainer::GiveUp};
  model->OnWatched = {this, [this] {
                        solo::TrackUnpaidUse(TrackingApiHelper::RvContinue, ContinueReason);
                        ++_result.rewardedVideoContinues;
                        // Told to the service at once, before Continue registers its own call for
                        // when the entry fee is kept.
                        Service().SetIsOnARun(true, false);  // a video opens a new round, too
                        Continue();
                      }};
  ui::UISystem::Instance()->ShowPopup(_videoPopup, model);
}

// The run goes on with the next question: until that is seen, whoever leaves gets the coins back.
void DailyQuizQuestionContainer::Continue() {
  // The run is marked as resumed only from this callback, not when the player presses continue.
  economy::EntryFee::WhenKept({this, [] { Service().SetIsOnARun(true, false); }});
  _failedContainer->Hide();
  // The spare question has to be in place before the hiding ends, because NextQuestion runs
  // straight after it.
  ReplaceQuestion();
  AnimateHideQuestion(true, {this, &DailyQuizQuestionContainer::NextQuestion});
}

void DailyQuizQuestionContainer::GiveUp() {
  // The failed question does not count: giving up at index 4 gives a score of 4.
  _result.score = _currentQuestionIndex;
  CompleteRound();
}

// The listener is taken out before it is called, so OnDestroy already sees the round as reported,
// even if the listener closes this view.
void DailyQuizQuestionContainer::CompleteRound() { std::exchange(_onRoundCompleted, {})(_result); }

const Register<DailyQuizQuestionContainer> registered;

}  // namespace vexmo::quizzes
