#include "solo/single/level/LevelViewController.h"

#include "economy/rewards/EntryFee.h"
#include "solo/map/MapMessages.h"
#include "solo/single/SingleModeService.h"
#include "tracking/AttributionEventTracking.h"
#include "tracking/Tracking.h"
#include "tracking/counters/VXStatsService.h"
#include "tracking/typed/TrackingApi.h"
#include "tracking/typed/TrackingParameters.h"
#include "ui/popups/SomethingWentWrongPopup.h"
#include "ui/system/UISystem.h"

namespace vexmo::solo {

using tracking::Tracking;
using tracking::TrackingApi;
using tracking::TrackingParameters;
using tracking::VXStatsService;
using ui::UISystem;

void LevelViewController::SetModel(const ui::ViewModelRef&) {
  Object().SetActive(true);  // the panels wake before they are filled
  auto& service = SingleModeService::Instance();
  _gameData.emplace(service.GetEventId(), service.GetCurrentLevel(), service.GetCurrentChapter(),
                    service.GetDisplayedLevelNumber());
  if (_backgroundThemeLoader) _backgroundThemeLoader->Init(_gameData->ChapterConfig);
  _backButton->OnClick.Add({this, [this] { Navigateback(); }});
}

void LevelViewController::Navigateback(bool triggeredByAndroidBack) {
  economy::EntryFee::Keep();
  // Whoever gives up waiting for the server has paid for nothing.
  if (std::exchange(_isFetching, false) && !_gameData->HasQuestions())
    SingleModeService::Instance().FreeTriesController().ReimburseFreeTry();
  TrackingParameters::EndGameRound();
  UIViewController::Navigateback(triggeredByAndroidBack);
}

GameObject& LevelViewController::LoadView(const std::string& name) {
  GameObject& view = Instantiate(*FindEventView(SingleModeService::Instance().GetPrefabPath(name)), &Object());
  view.SetActive(false);
  return view;
}

void LevelViewController::SetState(GameState state) {
  _backButton->Object().SetActive(state < GameState::Question);
  _isFetching = false;
  switch (state) {
    case GameState::Category:
      return _categoryComponent->Show(*_gameData, {this, [this] {
                                                     SetState(GameState::Loading);
                                                     TrackLevelStarted();
                                                   }});
    case GameState::Loading:
      _categoryComponent->Deactivate(0, {this, [this] {
                                           _isFetching = true;
                                           ShowIntro();
                                         }});
      return;
    case GameState::Question:
      economy::EntryFee::Keep();
      return ShowQuestions();
    case GameState::Result:
      return ShowResult();
  }
}

void LevelViewController::ShowFetchFailed(Action<> tryAgain) {
  const auto popup = std::make_shared<ui::SomethingWentWrongPopupData>();
  const auto isDecided = std::make_shared<bool>(false);  // its buttons still react while it closes
  popup->OnClose = [isDecided] {
    if (std::exchange(*isDecided, true)) return;
    economy::EntryFee::Keep();
    SingleModeService::Instance().FreeTriesController().ReimburseFreeTry();
    UISystem::Instance()->GoHome();
  };
  popup->OnTryAgain = [isDecided, tryAgain] {
    if (std::exchange(*isDecided, true)) return;
    UISystem::Instance()->GetCurrentView()->Navigateback();
    tryAgain();
  };
  UISystem::Instance()->ShowSomethingWentWrongPopup(popup, true);
}

bool LevelViewController::LeaveIfEventIsOver() {
  if (SingleModeService::Instance().IsEventActive(_gameData->EventId)) return false;
  Navigateback();
  services::Broadcaster::Publish(LeaveSingleModeMessage{});
  return true;
}

std::string LevelViewController::CategoryId() const {
  return _gameData->CategoryData.size() == 1 ? _gameData->CategoryData.front().id : "All";
}

void LevelViewController::TrackLevelStarted() const {
  const auto& service = SingleModeService::Instance();
  const std::string category = CategoryId();
  Tracking::TrackSinglePlayerEventRoundStarted(category, service.GetCurrentLevelNumber(),
                                               service.GetCurrentChapterNumber());
  TrackingParameters::StartGameRound(category);
  TrackingApi::Trackhappening_tier2_started();
  TrackingApi::Trackgame_started(category);
  VXStatsService::Instance().TrackGameTier2Started(TrackingParameters::GetGameType());
  VXStatsService::Instance().TrackQCategorySelected(category);
}

void LevelViewController::TrackLevelFinished(bool won, int score, int opponentScore) const {
  const auto& service = SingleModeService::Instance();
  Tracking::QuestionIds ids;
  for (const auto& question : _gameData->Questions.value()) ids.push_back(question.id);
  Tracking::TrackSinglePlayerEventRoundFinished(CategoryId(), service.GetCurrentLevelNumber(), ids, won,
                                                service.GetCurrentChapterNumber());
  TrackingApi::Trackhappening_tier2_finished(won);
  VXStatsService::Instance().TrackGameTier2Ended(TrackingParameters::GetGameType());
  if (won && _gameData->LevelConfig.levelType == SingleModeLevelType::Boss) {
    TrackingApi::Trackhappening_tier1_finished(true);
    VXStatsService::Instance().TrackGameTier1Ended(TrackingParameters::GetGameType());
  }
  TrackingApi::Trackgame_finished(CategoryId(), score, won, opponentScore, score - opponentScore);
  tracking::AttributionEventTracking::TrackPlayedAnyGameMode();
}

}  // namespace vexmo::solo
