/*
 * Runs a standard level from its intro to its questions and, after a win, to the win panel. Each
 * panel reports back through an Action, and the handler then picks the next state or leaves. A
 * loss and the win panel's close both go to CloseAfterInterstitial, which leaves at once or when
 * the ad is closed.
 */
#include "solo/single/standard/SingleModeStandardQuestionViewController.h"

#include "ads/AdsService.h"
#include "ads/PlacementName.h"
#include "engine/core/Random.h"
#include "solo/single/SingleModeService.h"
#include "solo/single/level/LevelTracking.h"

namespace vexmo::solo {

using Level = SingleModeStandardQuestionViewController;

void Level::SetModel(const ui::ViewModelRef& model) {
  LevelViewController::SetModel(model);
  _config = SingleModeService::Instance().Config();
  _winViewComponent = LoadPanel<SingleStandardWinViewComponent>("WinScreen");
  // The config and the win panel are set first, since the later steps use both without a check.
  SetState(GameState::Category);
  // Loaded at the start, so that the ad has the whole level to arrive.
  ads::AdsService::Instance().Interstital.Load();
}

void Level::ShowIntro() { _introViewComponent->Show(*_gameData, {this, &Level::OnQuestionsFetched}); }

void Level::ShowQuestions() {
  const auto show = [this] { _questionViewComponent->Show(*_gameData, *_config, {this, &Level::OnLevelFinished}); };
  _introViewComponent->Deactivate(0, {this, show});
}

// Only a win has one.
void Level::ShowResult() {
  const Action<> close(this, [this] { CloseAfterInterstitial(_config->ChanceToGetInterstitialAfterWin); });
  _questionViewComponent->Deactivate(0, {this, [this, close] { _winViewComponent->Show(*_gameData, close); }});
}

void Level::OnQuestionsFetched(bool success) {
  if (success) return SetState(GameState::Question);
  _introViewComponent->Object().SetActive(false);
  ShowFetchFailed(Enter(GameState::Loading));
}

void Level::OnLevelFinished(bool success, bool triedWatchedSecondChanceAd, int correctAnswers) {
  // A loss is tracked before the event check, so that it counts even when the level is left there.
  if (!success) TrackLevelFinished(*_gameData, false, correctAnswers, _gameData->LevelConfig.questionCount);
  if (LeaveIfEventIsOver()) return;
  if (success) return SetState(GameState::Result);
  // With a chance of 0 every roll from 0 up skips the ad, so a player who tried the video sees no
  // interstitial.
  CloseAfterInterstitial(triedWatchedSecondChanceAd ? 0 : _config->ChanceToGetInterstitial);
}

void Level::CloseAfterInterstitial(int chanceInPercent) {
  auto& interstitial = ads::AdsService::Instance().Interstital;
  // Set before TryShow, so that the closing can't be missed.
  interstitial.OnClosed = {this, &Level::OnInterstitialDone};
  // With a chance of 30, a roll of 30 or more leaves without asking for an ad; a failed TryShow
  // leaves too.
  if (Random::Whole(100) >= chanceInPercent || !interstitial.TryShow(ads::PlacementName::InterstitialSolo))
    OnInterstitialDone();
}

void Level::OnInterstitialDone() {
  // The ad service is shared, so it must not keep a callback into a level that is left.
  ads::AdsService::Instance().Interstital.OnClosed = {};
  Navigateback();
}

const Register<Level> registered;

}  // namespace vexmo::solo
