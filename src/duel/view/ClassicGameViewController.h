#pragma once

#include "duel/turn/IRoundManager.h"
#include "duel/view/GameViewModel.h"
#include "economy/counters/CurrencyCounter.h"
#include "multiplayer/rooms/IRoom.h"
#include "questions/pictures/TextureDownloadData.h"
#include "tracking/typed/GameMode.h"
#include "ui/displayers/UISequenceDisplayer.h"

namespace vexmo::multiplayer {
struct EngineCommandError;
struct RefreshRoomsCompleted;
}  // namespace vexmo::multiplayer

namespace vexmo::duel {

class ClassicHeaderComponent;

// The screen on which a duel or a special quiz is played: the view "ClassicGameView". It owns the round manager, shows
// the stage that this asks for, and passes on what the player does there.
class ClassicGameViewController : public ui::UIViewController {
 public:
  std::shared_ptr<questions::TextureDownloadData> CategoryImageTextureDownloadData;  // of a special quiz

  void SetModel(const ui::ViewModelRef& viewModel) override;
  void Navigateback(bool triggeredByAndroidBack = false) override;
  std::string GetTrackingValue() const override;

  bool IsOpen() const { return _isOpen; }
  const std::shared_ptr<IGameViewModel>& Model() const { return _model; }
  IRoundManager* RoundManager() const { return _roundManager.get(); }  // none while matching, and after leaving
  ClassicHeaderComponent& GameViewHeader() const;

  // None for a quiz.
  const ClassicDefaultGameViewModel* DuelModel() const;
  multiplayer::RoomPtr TryGetCurrentRoom() const;
  bool IsPayToRetryEnabled() const;
  bool OffersAdFreeRound() const;

  FullRounds TryGetFullRounds();

  void StartTurn();
  void SelectCategoryById(const std::string& categoryId);
  void ShowStatsView(bool fromMenu);
  void ShowMatchResultView(bool fromMenu);
  void RevealResultIfDue();  // for a duel that the opponent finishes while its overview shows
  void GiveUp();
  multiplayer::RoomPtr GetRematchOffer() const;  // the opponent's invitation
  bool CanRematch() const;
  void TryRematch();

  // A turn can't be left, unless it has been waiting for the server for a while.
  void SetWaitingForServer(bool isWaiting);
  bool OffersWayBack() const;
  void BackToMainView() { Leave({}); }

  void Awake() override;

  static constexpr auto Fields() {
    using V = ClassicGameViewController;
    return ExtendFields<UIViewController>(
        Field("displayer", &V::_displayer), Field("gameHeader", &V::_gameHeader), Field("coins", &V::_coinCounter),
        Field("matchingView", &V::_matchingView), Field("categoriesView", &V::_categoriesView),
        Field("questionView", &V::_questionView), Field("statsView", &V::_statsView),
        Field("matchResultView", &V::_matchResultView), Field("emptyView", &V::_emptyView),
        Field("resultShowClip", &V::_resultShowClip), Field("resultResetClip", &V::_resultResetClip));
  }

 private:
  void StartMatchmaking();
  void GoToMatchmadeRoom(const std::string& roomId);
  void OpenGame();
  void DropRoundManager();
  bool HasUnrevealedResult() const;
  void TryDownloadCategoryImage(const std::string& url);

  void OnStateChanged(const ClassicRoundState& changed);
  void OnAnswerSelected(const questions::AnswerDataModel& answer);

  bool IsShowing(const UIViewController& subView) const;
  void ShowSubView(const UIViewController& subView, const ui::ViewModelRef& model = {}, const ClipRef& clip = {});
  void ShowCategoriesView();
  void ShowQuestionView(const ClassicRoundState& state);

  // In ClassicGameExits.cpp.
  void GiveUpTurn(const std::string& fault);
  void ReportMissingRoom(const ClassicRoundState& state);
  void OnEngineCommandError(const multiplayer::EngineCommandError& error);
  void OnRoomsChanged(const multiplayer::RefreshRoomsCompleted&);
  void Leave(Action<> atHome);
  void LeaveFailedSearch(const std::string& error);
  void GoHomeWithMessage();
  void OnLeavingScreen();

  // In ClassicGameSideFlows.cpp.
  void UpdateCoinCounter();
  void ShowBanner();
  void HideBanner();
  void AfterRound(const ClassicRoundState& state);
  const char* GetAdPlacement(int nextRound, bool isStepCompleted) const;
  void TryShowInterstitial(int nextRound, bool isStepCompleted);

  Ref<ui::UISequenceDisplayer> _displayer;
  Ref<GameObject> _gameHeader;
  Ref<economy::CurrencyCounter> _coinCounter;
  Ref<UIViewController> _matchingView, _categoriesView, _questionView, _statsView, _matchResultView, _emptyView;
  ClipRef _resultShowClip, _resultResetClip;

  std::shared_ptr<IGameViewModel> _model;
  std::unique_ptr<IRoundManager> _roundManager;
  tracking::GameMode _gameMode;
  DelayedCall _patience;
  bool _isOpen = false;
  bool _isStuck = false;
  bool _didMatchMake = false;
};

}  // namespace vexmo::duel
