#include "solo/single/standard/SingleModeStandardQuestionContainer.h"

#include "ads/PlacementName.h"
#include "economy/currency/ChangeCurrencyBalanceData.h"
#include "events/energy/GenericContinueAdPopup.h"
#include "services/audio/GameSounds.h"
#include "services/bus/Broadcaster.h"
#include "solo/Lists.h"
#include "solo/single/SingleModeService.h"
#include "solo/widgets/Purchases.h"
#include "tracking/AttributionEventTracking.h"
#include "tracking/Tracking.h"
#include "tracking/typed/TrackingApiHelper.h"
#include "ui/system/UISystem.h"

namespace vexmo::solo {

using economy::ChangeCoinBalanceData;
using questions::AnswerIndex;
using services::GameSounds;
using tracking::Tracking;
using Container = SingleModeStandardQuestionContainer;

const RegisterComponent<Container> standardQuestionContainer("SingleModeStandardQuestionContainer");

void Container::Awake() {
  LevelQuestionContainer::Awake();
  services::Broadcaster::Subscribe<economy::ShopPopupToggledMessage>().Do({this, &Container::OnShopPopupToggled});
  _swapButton->OnBoosterUsed = {this, &Container::OnSwapBoosterUsed};
}

void Container::Init(SingleModeGameData& gameData, const SingleModeConfig& config) {
  InitLevel(gameData);
  _timerController->SetActive(false);
  _swapQuestionIndex = int(_questions.size());
  _correctAnswerCounter->Init(int(_questions.size()));
  _swapButton->Init({.freeCount = gameData.LevelConfig.freeSkips,
                     .prices = config.swapCost,
                     .trackingId = ChangeCoinBalanceData::ReasonSoloModeBoosterSwap,
                     .trackingIdFree = tracking::TrackingApiHelper::FreeSwap,
                     .canUse = {this, &Container::CanUseSwapButton}});
  _failedQuestionContainer->Init({.booster = {.freeCount = gameData.LevelConfig.freeContinues,
                                              .prices = config.continueCost,
                                              .trackingId = ChangeCoinBalanceData::ReasonSoloModeBoosterContinue,
                                              .trackingIdFree = tracking::TrackingApiHelper::FreeContinue,
                                              .canUse = {this, &Container::CanContinue}},
                                  .chanceOfVideo = config.ChanceToGetContinuePopup,
                                  .videoOfferCap = config.ContinuePopupViewCap,
                                  .onContinue = {this, &Container::ContinueBoosterUsed},
                                  .onGiveUp = {this, &Container::GiveUpButtonClick},
                                  .offerVideo = {this, &Container::OfferContinueVideo}});
}

void Container::OnShown() {
  _correctAnswerCounter->FadeIn(0.5f);
  ShowCategoryOf(_questions.front());
  ShowCategoryCard({this, [this] { ShowContinueButton({this, &Container::NextQuestion}); }});
}

void Container::ShowContinueButton(Action<> onClick) {
  GameSounds::PlayQuestionContinueButtonAnimateIn();
  _continueButton->OnClick.Clear();
  _continueButton->OnClick.Add({this, [this, onClick] {
                                  HideContinueButton();
                                  onClick();
                                }});
  _continueButton->Show();
}

void Container::HideContinueButton(Action<> onComplete) {
  GameSounds::PlayQuestionContinueButtonAnimateOut();
  _continueButton->Hide(std::move(onComplete));
}

// ---- a question

void Container::NextQuestion() {
  _isSettled = false;
  const auto deal = [this] {
    ShowCategoryOf(CurrentQuestion());
    AnimateShowAnswers(AnswersShown(), {this, [this] { OnAnswersShown(_currentQuestionIndex); }});
    SetAnswerUIInteraction(false);
  };
  const auto open = [this] {
    SetAnswerUIInteraction(true);
    if (IsSwapQuestionsAvailable()) _swapButton->Show();
  };
  ShowNextQuestionWithFlip({this, deal}, {this, open});
  Tracking::TrackGuiInteractionAutoView(_continueButton->Name());
}

int Container::AnswersShown() const {
  return AnswerIndex::Count - _gameData->LevelConfig.GetAmountOfAnswersToHide(std::max(_currentQuestionIndex, 0));
}

void Container::SetAnswerUIActive(bool active) {
  int place = 0;
  for (const auto& button : _answers->Buttons()) button->Object().SetActive(active && place++ < AnswersShown());
  SetAnswerUIInteraction(active);
}

void Container::OnAnswersShown(int questionIndex) {
  LevelQuestionContainer::OnAnswersShown(questionIndex);
  SetLoadingTextureUIEnabled(false);
  _timerController->Pause(_isShopOpen);
}

void Container::OnAnswerSelected(int answerIndex, int, Action<> onConfirmed) {
  NoteAnswer(answerIndex);
  _swapButton->Hide();
  if (answerIndex != AnswerIndex::Correct) {
    ShowTimer(false, false);
    _failedQuestionContainer->Show();
    return SingleModeService::Instance().RegisterLoss();  // it stands even when the player continues
  }

  _correctAnswerCounter->AddCorrectAnswer();
  const auto goOn = [this, onConfirmed] {
    onConfirmed();
    IsLastQuestion() ? OnRoundCompleted(true, false, int(_questions.size())) : NextQuestion();
  };
  ShowContinueButton({this, [this, goOn] { AnimateHideQuestion(true, {this, goOn}); }});
}

// ---- the timer

void Container::ShowTimer(bool show, bool animated) {
  _timerController->SetActive(show, animated, 0.5f, show ? 1 : 0);
  _timerController->ResetUI();
}

float Container::GetTimerDuration() const {
  const std::vector<int>& times = _gameData->LevelConfig.answerTimes;
  return size_t(_currentQuestionIndex) < times.size() ? float(times[_currentQuestionIndex]) : UsualSeconds;
}

void Container::OnShopPopupToggled(const economy::ShopPopupToggledMessage& message) {
  _isShopOpen = message.isShopPopupOpen;
  _timerController->Pause(_isShopOpen);
}

// ---- swap and continue

bool Container::IsEventOver() const { return !SingleModeService::Instance().IsEventActive(_gameData->EventId); }

// Nothing is sold for a level that can no longer be won.
bool Container::CanContinue() {
  if (!IsEventOver()) return true;
  GiveUpButtonClick(false);
  return false;
}

void Container::OnSwapBoosterUsed(int paidPrice, int usedTimes) {
  if (paidPrice > 0) tracking::AttributionEventTracking::TrackSoloModeContinueButton();
  Tracking::TrackSwapPressed(_gameData->DisplayedLevelNumber - 1, paidPrice, usedTimes, _currentQuestionIndex,
                             SingleModeService::Instance().GetCurrentChapterNumber());
  _isSettled = true;
  DisableAllButtons();
  StopTimer();
  ShowTimer(false, false);
  _swapButton->Hide();
  ReplaceQuestion();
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
  if (!IsVideoOffered(offer->PlacementName) || IsEventOver()) return GiveUpButtonClick(false);
  offer->IsOffered = {this, [this] { return !IsEventOver(); }};
  offer->OnWatched = {this, &Container::ContinueVideoWatched};
  offer->OnDeclined = {this, [this] { GiveUpButtonClick(true); }};
  ui::UISystem::Instance()->ShowPopup<events::GenericContinueAdPopup>(offer, false);
}

void Container::ContinueVideoWatched() {
  Tracking::TrackEventContinuePurchased(tracking::EventPurchaseType::RV, 1, _currentQuestionIndex);
  TrackUnpaidUse(tracking::TrackingApiHelper::RvContinue, ChangeCoinBalanceData::EventSoloModeContinue);
  Continue();
}

void Container::Continue() {
  _failedQuestionContainer->Hide();
  ReplaceQuestion();
}

// When the spares have run out, the last one comes again.
void Container::ReplaceQuestion() {
  const questions::QuestionDataModel& spare = AtOrLast(*_gameData->Questions, _swapQuestionIndex++);
  _questions.at(_currentQuestionIndex--) = spare;
  if (spare.IsImageQuestion()) DownloadPictures();
  AnimateHideQuestion(true, {this, &Container::NextQuestion});
}

}  // namespace vexmo::solo
