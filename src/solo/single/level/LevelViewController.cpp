/*
 * Leads one attempt at a level through its states. SetModel gathers the level's data, then
 * Category shows the choice of categories, Loading hides that panel and starts the intro, Question
 * runs the questions and Result shows the outcome. Subclasses supply the last three steps and move
 * on through SetState or Enter. Each change of state first checks that the event is still active
 * and otherwise leaves the level.
 */
#include "solo/single/level/LevelViewController.h"

#include "economy/rewards/EntryFee.h"
#include "solo/single/SingleModeService.h"
#include "solo/single/level/LevelTracking.h"
#include "tracking/typed/TrackingParameters.h"
#include "ui/popups/SomethingWentWrongPopup.h"
#include "ui/system/UISystem.h"

namespace vexmo::solo {

using tracking::TrackingParameters;
using ui::UISystem;

void LevelViewController::SetModel(const ui::ViewModelRef&) {
  Object().SetActive(true);  // the panels wake before they are filled
  auto& service = SingleModeService::Instance();
  _gameData.emplace(service.GetEventId(), service.GetCurrentLevel(), service.GetCurrentChapter(),
                    service.GetDisplayedLevelNumber());
  if (_backgroundThemeLoader) _backgroundThemeLoader->Init(_gameData->ChapterConfig);
  _backButton->OnClick.Add({this, [this] { Navigateback(); }});
  OnClosed.Add({this, [] { economy::EntryFee::Refund(); }});
}

void LevelViewController::Navigateback(bool triggeredByAndroidBack) {
  TrackingParameters::EndGameRound();
  UIViewController::Navigateback(triggeredByAndroidBack);
}

GameObject& LevelViewController::LoadView(const std::string& name) {
  GameObject& view = Instantiate(*FindEventView(SingleModeService::Instance().GetPrefabPath(name)), &Object());
  // The panel stays hidden until a subclass has filled it and shows it.
  view.SetActive(false);
  return view;
}

void LevelViewController::SetState(GameState state) {
  if (LeaveIfEventIsOver()) return;
  // This relies on the order of GameState: the button shows in Category and Loading, and is gone
  // from Question on.
  _backButton->Object().SetActive(state < GameState::Question);
  // Every state starts with Android back allowed. Question alone blocks it again, once the entry
  // fee is kept, so it works again in Result.
  DisableAndroidBackNavigation = false;
  switch (state) {
    case GameState::Category:
      return _categoryComponent->Show(*_gameData, {this, [this] {
                                                     SetState(GameState::Loading);
                                                     TrackLevelStarted(*_gameData);
                                                   }});
    case GameState::Loading:
      _categoryComponent->Deactivate(0, {this, [this] { ShowIntro(); }});
      return;
    case GameState::Question:
      economy::EntryFee::WhenKept({this, [this] { DisableAndroidBackNavigation = true; }});  // it would lose the level
      return ShowQuestions();
    case GameState::Result:
      return ShowResult();
  }
}

void LevelViewController::ShowFetchFailed(Action<> tryAgain) {
  const auto popup = std::make_shared<ui::SomethingWentWrongPopupData>();
  // Both callbacks share this flag, and the first to run decides. Trying again navigates back to
  // close the popup, and an OnClose that follows from it must not send the player home as well.
  const auto isDecided = std::make_shared<bool>(false);  // its buttons still react while it closes
  popup->OnClose = [isDecided] {
    if (std::exchange(*isDecided, true)) return;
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
  Navigateback();  // to the map, which leaves as well
  return true;
}

}  // namespace vexmo::solo
