/*
 * Drives the daily quiz from entry to result. The intro enters a tier through OfferEntry or
 * OnVideoWatched; both lead to EnterTier, which puts the player on a run and shows the categories.
 * A choice loads the questions, these open the board, and the board's result comes back through
 * OnTierWon and OnRoundFinished before the intro returns. The panels work on one _data object that
 * fills up along the way. The run is what makes a re-entry free: a failed load leaves it standing,
 * while a round lost before the event's end stops it.
 */
#include "quizzes/daily_quiz/DailyQuizViewController.h"

#include "connector/Transaction.h"
#include "economy/currency/Buy.h"
#include "economy/rewards/EntryFee.h"
#include "quizzes/daily_quiz/DailyQuizService.h"
#include "quizzes/daily_quiz/panels/DailyQuizCategoriesComponent.h"
#include "quizzes/daily_quiz/panels/DailyQuizIntroViewComponent.h"
#include "quizzes/daily_quiz/panels/DailyQuizLoaderViewComponent.h"
#include "quizzes/daily_quiz/panels/DailyQuizQuestionViewComponent.h"
#include "services/texts/Localisation.h"
#include "shell/announcements/EventPopupService.h"
#include "solo/widgets/Purchases.h"
#include "tracking/AttributionEventTracking.h"
#include "tracking/Tracking.h"
#include "tracking/counters/VXStatsService.h"
#include "tracking/typed/TrackingApi.h"
#include "tracking/typed/TrackingApiHelper.h"
#include "tracking/typed/TrackingParameters.h"
#include "ui/popups/ShowInformation.h"
#include "ui/popups/SomethingWentWrongPopup.h"
#include "ui/system/UISystem.h"

namespace vexmo::quizzes {

using tracking::EventPurchaseType;
using tracking::Tracking;
using tracking::TrackingApi;
using tracking::TrackingParameters;
using tracking::VXStatsService;

namespace {

constexpr const char* EntryReason = economy::ChangeCoinBalanceData::ReasonDailyQuizEntry;

DailyQuizService& Service() { return DailyQuizService::Instance(); }

void ClosePopup() { ui::UISystem::Instance()->GetPopupDisplayer()->NavigateBack(); }

void OfferRetry(const Action<>& tryAgain, const Action<>& close) {
  const auto data = std::make_shared<ui::SomethingWentWrongPopupData>();
  data->OnClose = close;
  // The flag lets only the first press through; a second would navigate back once more and start
  // another load.
  data->OnTryAgain = [tryAgain, isTaken = false]() mutable {
    if (std::exchange(isTaken, true)) return;
    ClosePopup();
    tryAgain();
  };
  ui::UISystem::Instance()->ShowSomethingWentWrongPopup(data, true);
}

// Needs a chosen category, since it reads the first one. StartGameRound comes before the calls
// below that read the category and game type back from TrackingParameters.
void TrackAttemptStarted(const DailyQuizGameData& data) {
  const std::string& category = data.CategoryData.front().id;
  const int cost = Service().GetCurrentRetryCost();
  Tracking::TrackDailyQuizAttemptStarted(data.CurrentTierNumber, cost, data.PurchaseType, data.PurchaseType, category,
                                         data.PaidEntry(), cost, Service().GetCurrentWinStreak(data.InstanceId));
  TrackingParameters::StartGameRound(category);
  TrackingApi::Trackhappening_tier2_started();
  TrackingApi::Trackgame_started(category);
  VXStatsService::Instance().TrackQCategorySelected(TrackingParameters::GetCategory());
  VXStatsService::Instance().TrackGameTier2Started(TrackingParameters::GetGameType());
}

void TrackAttemptFinished(const DailyQuizGameData& data, const DailyQuizRoundResult& result) {
  const std::string& category = data.CategoryData.front().id;
  Tracking::TrackDailyQuizAttemptFinished(
      category, result.score, data.CurrentTierNumber, result.paidContinues, result.rewardedVideoContinues,
      result.success, Service().GetCurrentWinStreak(data.InstanceId), Service().GetCurrentTotalWinStreak());
  TrackingApi::Trackhappening_tier2_finished(result.success);
  TrackingApi::Trackgame_finished(category, result.score, result.success, -1, -1);
  VXStatsService::Instance().TrackGameTier2Ended(TrackingParameters::GetGameType());
  tracking::AttributionEventTracking::TrackPlayedAnyGameMode();
  // The round is ended last, as the game type above is still read from its parameters.
  TrackingParameters::EndGameRound();
}

}  // namespace

void DailyQuizViewController::Awake() {
  const auto leaveAtEnd = [this] {
    if (_isAtIntro) NavigateBackIfEventEnded();  // a round is played to its end
  };
  OnRefresh.Add({this, [this, leaveAtEnd] { WhenInFront({this, leaveAtEnd}); }});
  OnClosed.Add({this, [] { economy::EntryFee::Refund(); }});
}

void DailyQuizViewController::SetModel(const ui::ViewModelRef& viewModel) {
  const auto model = ui::ModelAs<DailyQuizViewModel>(viewModel);
  // With a model of another type the screen stays unset: no instance, no callbacks and no intro.
  if (!model) return;
  _data->InstanceId = model->InstanceId;
  // Both callbacks are in place before the intro shows, because it asks OfferEntry for the price
  // whenever it updates its buttons.
  _intro->OfferEntry = {this, &DailyQuizViewController::OfferEntry};
  _intro->OnVideoWatched = {this, &DailyQuizViewController::OnVideoWatched};
  ShowIntro();
}

void DailyQuizViewController::Navigateback(bool triggeredByAndroidBack) {
  // The room is refreshed only if a tier was won or a round finished since the last time back, and
  // the exchange keeps a repeated call from refreshing it again.
  if (std::exchange(_hasPlayed, false)) Service().RefreshRoom(_data->InstanceId);
  UIViewController::Navigateback(triggeredByAndroidBack);
}

// On true the screen is already on its way out, so callers must stop there and neither enter a
// tier nor show a panel.
bool DailyQuizViewController::NavigateBackIfEventEnded() {
  if (!Service().HasEnded(_data->InstanceId)) return false;
  Navigateback();
  ui::ShowNotice(services::Localisation::Text("event_ended"));
  return true;
}

// Only switches the other panels off; the one passed in is activated by its own Show. It also
// resets the back button, so a panel that blocks it must do so after this call.
void DailyQuizViewController::FadeOutAllBut(const party::SingleModeViewComponent& panel) {
  const std::initializer_list<party::SingleModeViewComponent*> panels{_intro.Get(), _categories.Get(), _loader.Get(),
                                                                      _questions.Get()};
  for (auto* each : panels)
    if (each != &panel) each->Deactivate();
  &panel == _questions.Get() ? _topBar->Deactivate() : _topBar->Activate();
  _isAtIntro = &panel == _intro.Get();
  DisableAndroidBackNavigation = false;
}

void DailyQuizViewController::ShowIntro(bool celebratesWin) {
  FadeOutAllBut(*_intro);
  _intro->Show(*_data, celebratesWin);
}

// A free retry or a tier under way is enough for 0. With neither, and a retry cost of 50, the
// price is 50.
int DailyQuizViewController::EntryPrice() const {
  const bool isFree = Service().GetCurrentFreeRetries() > 0 || Service().HasTierUnderWay();
  return isFree ? 0 : Service().GetCurrentRetryCost();
}

// The price is fixed when the offer is made and travels with it. If a free try comes back before
// the purchase, EntryPrice falls from, say, 50 to 0, the offer no longer holds, and the buttons
// are updated instead of taking coins.
economy::Offer DailyQuizViewController::OfferEntry() {
  const int price = EntryPrice();
  const auto enter = [this, price] {
    // A paid entry sets up a new tracked round each time, a free one only while nothing has been
    // played since the screen was opened.
    if (price > 0 || !_hasPlayed) TrackingParameters::InitGameRound();
    EnterTier(price > 0 ? EventPurchaseType::Coins : EventPurchaseType::Energy);
  };
  const auto isStillOffered = [this, price] { return !Service().HasEnded(_data->InstanceId) && EntryPrice() == price; };
  const auto showChange = [this] {
    if (!NavigateBackIfEventEnded()) _intro->UpdateButtons();
  };
  return {.Reason = EntryReason,
          .Price = price,
          .Deliver = {this, enter},
          .IsStillOffered = {this, isStillOffered},
          .OnChanged = {this, showChange}};
}

void DailyQuizViewController::OnVideoWatched() {
  // The event may have ended while the video ran.
  if (NavigateBackIfEventEnded()) return;
  TrackingParameters::InitGameRound();
  solo::TrackUnpaidUse(tracking::TrackingApiHelper::RvPlay, EntryReason);
  EnterTier(EventPurchaseType::RV);
}

// The try counts from here on: who goes back at the categories comes in again for nothing.
void DailyQuizViewController::EnterTier(EventPurchaseType purchaseType) {
  const connector::Transaction together;
  // A try that has come back during a video, or since this tier was entered, is left for the next round.
  if (purchaseType == EventPurchaseType::Energy && !Service().HasTierUnderWay()) Service().RegisterUse();
  _data->PurchaseType = purchaseType;
  _data->ReadCurrentTier();
  // Read before the round; OnRoundFinished reads the score after it, and the leaderboard's climb
  // runs between the two.
  _data->LeaderboardAnimationModel.ScoreBeforeGame = Service().GetCurrentWinStreak(_data->InstanceId);
  // Asked before RegisterFirstTryOfTier is called, so that the start of a tier is tracked once and
  // not with each further try.
  if (Service().IsFirstTryOnTierToday(_data->InstanceId)) {
    Tracking::TrackDailyQuizChallengeStarted(_data->CurrentTierNumber,
                                             Service().GetCurrentWinStreak(_data->InstanceId));
    TrackingApi::Trackhappening_tier1_started();
    VXStatsService::Instance().TrackGameTier1Started(TrackingParameters::GetGameType());
    Service().RegisterFirstTryOfTier(_data->InstanceId);
  }
  // From here on a tier is under way, which makes EntryPrice 0 and keeps EnterTier from using up
  // another try.
  Service().SetIsOnARun(true, true);
  FadeOutAllBut(*_categories);
  _categories->Show(_data, {this, &DailyQuizViewController::OnCategoryChosen});
}

// An attempt counts as started once per choice. Trying again after a failed load goes straight to
// LoadQuestions, so it is not tracked a second time.
void DailyQuizViewController::OnCategoryChosen() {
  // Read again, so that the questions and the tracking go by the tier as it is now and not as it
  // was on entry.
  _data->ReadCurrentTier();
  LoadQuestions();
  auto& announcements = shell::EventPopupService::Instance();
  if (const std::string id = Service().GetEventPopupEventID(); !id.empty()) announcements.RegisterEventAsCompleted(id);
  announcements.RegisterTagAsSeen("DailyQuiz");
  TrackAttemptStarted(*_data);
}

void DailyQuizViewController::LoadQuestions() {
  FadeOutAllBut(*_loader);
  _loader->Show(_data, {this, &DailyQuizViewController::OnQuestionsLoaded});
}

void DailyQuizViewController::OnQuestionsLoaded(bool success) {
  // No questions at all counts as a failure too. The intro goes up first and the popup over it, so
  // closing the popup leaves the player at a panel that works; trying again loads for the category
  // already chosen.
  if (!success) {
    ShowIntro();  // the run still holds, so the next try costs nothing
    return OfferRetry({this, &DailyQuizViewController::LoadQuestions}, ClosePopup);
  }
  FadeOutAllBut(*_questions);
  economy::EntryFee::WhenKept({this, [this] { DisableAndroidBackNavigation = true; }});  // it would lose the round
  _questions->Show(_data, {this, &DailyQuizViewController::OnTierWon},
                   {this, &DailyQuizViewController::OnRoundFinished});
}

// The star stands in another document than the tier that it is won for.
void DailyQuizViewController::OnTierWon(const DailyQuizRoundResult& result) {
  const connector::Transaction together;
  _hasPlayed = true;
  // A won attempt is tracked here and a lost one in OnRoundFinished, so each is reported once. The
  // streaks sent are read before the victory is registered.
  if (IsOpen()) TrackAttemptFinished(*_data, result);
  Service().Progress().freeTriesSpent = 1;  // the next tier is free; the victory saves it
  Service().RegisterVictory(_data->InstanceId, _data->CurrentTierNumber);
  // The run goes on after a win, whereas a loss ends it in OnRoundFinished.
  Service().SetIsOnARun(true, true);
}

void DailyQuizViewController::OnRoundFinished(const DailyQuizRoundResult& result) {
  _hasPlayed = true;
  if (!result.success && IsOpen()) TrackAttemptFinished(*_data, result);  // it may end while the screen slides away
  // Dropped before the check below, so they are gone even if the screen closes now.
  _data->Questions.reset();
  if (NavigateBackIfEventEnded()) return;
  // Without the run the next entry takes a free try, coins or a video.
  if (!result.success) Service().SetIsOnARun(false, true);
  // Only now: the first star of a week also brings the player into the leaderboard.
  _data->LeaderboardAnimationModel.ScoreAfterGame = Service().GetCurrentWinStreak(_data->InstanceId);
  ShowIntro(result.success);
}

const Register<DailyQuizViewController> registered;

}  // namespace vexmo::quizzes
