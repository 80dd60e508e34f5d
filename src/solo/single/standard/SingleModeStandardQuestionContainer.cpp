/*
 * Plays a standard level, in which one wrong answer stops the run until the player continues or
 * gives up. Init sets up the run and its two boosters, OnShown presents the first category, and
 * OnAnswerSelected then goes on to the next question, ends the round or opens the failed panel.
 * Swap, paid continue and video continue all meet in PlayAnotherQuestion. The round ends through
 * OnRoundCompleted, and the end of the event closes off the boosters on the way.
 */
#include "solo/single/standard/SingleModeStandardQuestionContainer.h"

#include "ads/PlacementName.h"
#include "economy/currency/ChangeCurrencyBalanceData.h"
#include "events/energy/GenericContinueAdPopup.h"
#include "solo/single/SingleModeService.h"
#include "solo/single/level/LevelTracking.h"
#include "solo/single/level/LevelViewController.h"
#include "solo/widgets/Purchases.h"
#include "tracking/AttributionEventTracking.h"
#include "tracking/Tracking.h"
#include "tracking/typed/TrackingApiHelper.h"
#include "ui/system/UISystem.h"

namespace vexmo::solo {

using economy::ChangeCoinBalanceData;
using questions::AnswerIndex;
using tracking::Tracking;
using Container = SingleModeStandardQuestionContainer;

void Container::Awake() {
  TimedQuestionContainer::Awake();
  _swapButton->OnBoosterUsed = {this, &Container::OnSwapBoosterUsed};
}

void Container::Init(SingleModeGameData& gameData, const SingleModeConfig& config) {
  _gameData = gameData;
  // InitRun gets the whole fetched list and separately the number to be answered, at least one,
  // which leaves the surplus as spares. It comes before the counter, which reads _questionCount.
  InitRun(gameData.Questions.value(), std::max(gameData.LevelConfig.questionCount, 1),
          {gameData.CategoryData.begin(), gameData.CategoryData.end()});
  _timer->SetActive(false);
  _correctAnswerCounter->Init(_questionCount);
  _swapButton->Init({.freeCount = gameData.LevelConfig.freeSkips,
                     .prices = config.swapCost,
                     .trackingId = ChangeCoinBalanceData::ReasonSoloModeBoosterSwap,
                     .trackingIdFree = tracking::TrackingApiHelper::FreeSwap,
                     .canUse = {this, &Container::CanUseSwapButton},
                     .onOver = {this, [this] { _swapButton->Hide(); }}});
  // When the event ends while this panel is in use, the round is given up as if no video had been
  // declined.
  _failedQuestionContainer->Init({.booster = {.freeCount = gameData.LevelConfig.freeContinues,
                                              .prices = config.continueCost,
                                              .trackingId = ChangeCoinBalanceData::ReasonSoloModeBoosterContinue,
                                              .trackingIdFree = tracking::TrackingApiHelper::FreeContinue,
                                              .canUse = {this, [this] { return !_gameData->IsOver(); }},
                                              .onOver = {this, [this] { GiveUpButtonClick(false); }}},
                                  .chanceOfVideo = config.ChanceToGetContinuePopup,
                                  .videoOfferCap = config.ContinuePopupViewCap,
                                  .onContinue = {this, &Container::ContinueBoosterUsed},
                                  .onGiveUp = {this, &Container::GiveUpButtonClick},
                                  .offerVideo = {this, &Container::OfferContinueVideo}});
}

void Container::OnShown() {
  _correctAnswerCounter->FadeIn(0.5f);
  // The first question supplies the category, so the list must not be empty. The card comes first,
  // then the continue button, and only its press starts the first question.
  ShowCategoryOf(_questions.front());
  ShowCategoryCard({this, [this] { ShowContinueButton({this, &Container::NextQuestion}); }});
}

void Container::ShowCategoryOf(const questions::QuestionDataModel& question) {
  _card->Front().SetContent(
      questions::CardStack::CategoryOrFirst(_categoriesData, question, "Using fallback category in SingleMode"));
}

int Container::Alternatives() const {
  // An index below zero, before a question is current, counts as the first question. If the level
  // hides 2 answers there, Count - 2 remain.
  return AnswerIndex::Count - _gameData->LevelConfig.GetAmountOfAnswersToHide(std::max(_currentQuestionIndex, 0));
}

void Container::OnAnswersShown(int questionIndex) {
  TimedQuestionContainer::OnAnswersShown(questionIndex);
  // The swap is offered only once the answers can be seen, and not when no spare question is left.
  if (CanUseSwapButton()) _swapButton->Show();
}

float Container::GetTimerDuration() const {
  const std::vector<int>& times = _gameData->LevelConfig.answerTimes;
  // With times of 15 and 10, question index 0 gets 15 seconds and index 2 the usual duration. An
  // index below zero becomes huge in the cast and so gets the usual duration too.
  return size_t(_currentQuestionIndex) < times.size() ? float(times[_currentQuestionIndex])
                                                      : TimedQuestionContainer::GetTimerDuration();
}

bool Container::LeaveIfEventIsOver() {
  // The container must sit below a LevelViewController, which does the check and the leaving.
  return Object().GetComponentInParents<LevelViewController>()->LeaveIfEventIsOver();
}

// A loss stands even when the player continues.
void Container::OnDecided(bool isWon) {
  if (!isWon) return SingleModeService::Instance().RegisterLoss();
  TrackLevelFinished(*_gameData, true, _questionCount, _gameData->LevelConfig.questionCount);
  // A win after the end of the event is still tracked but no longer booked as progress.
  if (!_gameData->IsOver()) SingleModeService::Instance().RegisterVictory();
}

void Container::OnAnswerSelected(int answerIndex, int, Action<> onConfirmed) {
  NoteAnswer(answerIndex);
  _swapButton->Hide();
  // A wrong answer goes to the failed panel and leaves onConfirmed uncalled. What follows depends
  // on the player's choice there.
  if (answerIndex != AnswerIndex::Correct) {
    ShowTimer(false, false);
    return _failedQuestionContainer->Show();
  }

  _correctAnswerCounter->AddCorrectAnswer();
  // This runs after the method has returned, hence the copy of onConfirmed. The answer is
  // confirmed before the next question starts or the round is reported as won.
  const auto goOn = [this, onConfirmed] {
    onConfirmed();
    IsLastQuestion() ? OnRoundCompleted(true, false, _questionCount) : NextQuestion();
  };
  ShowContinueButton({this, [this, goOn] { AnimateHideQuestion(true, {this, goOn}); }});
}

// ---- swap and continue

void Container::OnSwapBoosterUsed(int paidPrice, int usedTimes) {
  if (paidPrice > 0) tracking::AttributionEventTracking::TrackSoloModeContinueButton();
  // Tracking counts levels from zero: the level displayed as 5 is sent as 4.
  Tracking::TrackSwapPressed(_gameData->DisplayedLevelNumber - 1, paidPrice, usedTimes, _currentQuestionIndex,
                             SingleModeService::Instance().GetCurrentChapterNumber());
  // The question is closed before it is replaced. Settled, it allows no second swap, and with its
  // buttons off and its timer stopped neither a tap nor the clock can decide it while it is
  // animated away.
  _isSettled = true;
  DisableAllButtons();
  StopTimer();
  ShowTimer(false, false);
  _swapButton->Hide();
  PlayAnotherQuestion();
}

void Container::ContinueBoosterUsed(int paidPrice, int usedTimes) {
  if (paidPrice > 0) tracking::AttributionEventTracking::TrackSoloModeContinueButton();
  Tracking::TrackContinuePressed(_gameData->DisplayedLevelNumber - 1, paidPrice, usedTimes, _currentQuestionIndex,
                                 SingleModeService::Instance().GetCurrentChapterNumber());
  Continue();
}

void Container::OfferContinueVideo() {
  const auto offer = std::make_shared<events::GenericContinueAdPopupModel>();
  offer->PlacementName = ads::PlacementName::RewardedVideoSoloContinue;
  // Without a video to offer, or after the event, the player gives up at once. That is reported
  // with false, since nothing was declined; OnDeclined reports true.
  if (!IsVideoOffered(offer->PlacementName) || _gameData->IsOver()) return GiveUpButtonClick(false);
  // The event may end while the popup is open, so the offer asks again instead of relying on the
  // check above.
  offer->IsOffered = {this, [this] { return !_gameData->IsOver(); }};
  offer->OnWatched = {this, &Container::ContinueVideoWatched};
  offer->OnDeclined = {this, [this] { GiveUpButtonClick(true); }};
  ui::UISystem::Instance()->ShowPopup<events::GenericContinueAdPopup>(offer, false);
}

void Container::ContinueVideoWatched() {
  Tracking::TrackEventContinuePurchased(tracking::EventPurchaseType::RV, 1, _currentQuestionIndex);
  // No coins are paid for a video, so this use is tracked apart from the paid continues that reach
  // ContinueBoosterUsed.
  TrackUnpaidUse(tracking::TrackingApiHelper::RvContinue, ChangeCoinBalanceData::EventSoloModeContinue);
  Continue();
}

void Container::Continue() {
  // The failed panel goes first, so that it does not cover the question that follows.
  _failedQuestionContainer->Hide();
  PlayAnotherQuestion();
}

void Container::PlayAnotherQuestion() {
  // The spare is put in place before the animation, because NextQuestion runs as soon as the old
  // question is hidden. The counter of correct answers is left alone, as nothing was answered.
  ReplaceQuestion();
  AnimateHideQuestion(true, {this, &Container::NextQuestion});
}

const Register<Container> registered;

}  // namespace vexmo::solo
