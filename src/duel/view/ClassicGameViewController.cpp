/*
 * Takes a duel or a quiz from the opening of its model to its result. SetModel either starts a
 * search for an opponent, which on success leads to SetModel again with the room that was found,
 * or lets the model create the round manager. From then on the player's actions go to the manager,
 * and its OnStateChanged events decide which stage ShowSubView puts on the displayer. The model
 * and the manager are replaced together, so callbacks of a search compare the model they started
 * with before they act. Rooms are looked up when needed and not stored here.
 */
#include "duel/view/ClassicGameViewController.h"

#include "ads/AdsService.h"
#include "ads/crosspromo/CrosspromoHelper.h"
#include "duel/header/ClassicHeaderComponent.h"
#include "duel/lists/RoomService.h"
#include "duel/matching/ClassicMatchingViewController.h"
#include "duel/question/QuestionViewModel.h"
#include "duel/result/MatchResultView.h"
#include "duel/result/RevealResultHelper.h"
#include "duel/room/ClassicRoomExtensions.h"
#include "duel/session/MultiplayerFrameworkProvider.h"
#include "duel/view/ClassicGameStats.h"
#include "duel/view/GameAnalytics.h"
#include "duel/view/OnGameViewChanged.h"
#include "economy/GameBalanceConfig.h"
#include "engine/core/Log.h"
#include "multiplayer/game/Messages.h"
#include "platform/Device.h"
#include "questions/models/QuestionsDataModel.h"
#include "services/audio/GameSounds.h"
#include "services/bus/Broadcaster.h"
#include "services/images/CloudImageCache.h"
#include "tracking/CrashReportModule.h"
#include "tracking/Tracking.h"
#include "ui/system/UISystem.h"

namespace vexmo::duel {

using services::Broadcaster;
using services::GameSounds;
using tracking::CrashReportModule;
using Status = ClassicGameStatusEnum;

void ClassicGameViewController::Awake() {
  Broadcaster::Subscribe<multiplayer::EngineCommandError>().Do(
      {this, &ClassicGameViewController::OnEngineCommandError});
  Broadcaster::Subscribe<multiplayer::RefreshRoomsCompleted>().Do({this, &ClassicGameViewController::OnRoomsChanged});
  OnWillShow.Add({this, &ClassicGameViewController::ShowBanner});
  OnWillHide.Add({this, &ClassicGameViewController::OnLeavingScreen});
}

// ---- what is played

ClassicHeaderComponent& ClassicGameViewController::GameViewHeader() const {
  return *_gameHeader->GetComponent<ClassicHeaderComponent>();
}

const ClassicDefaultGameViewModel* ClassicGameViewController::DuelModel() const {
  return dynamic_cast<const ClassicDefaultGameViewModel*>(_model.get());
}

// Looks the room up anew on each call, so callers work with what RoomService holds at that moment
// and have to expect null.
multiplayer::RoomPtr ClassicGameViewController::TryGetCurrentRoom() const {
  return DuelModel() ? RoomService::Instance().TryGetRoom(DuelModel()->RoomId) : nullptr;
}

bool ClassicGameViewController::IsPayToRetryEnabled() const {
  return _model && economy::GameBalanceConfig::Get().PayToRetryData.GetEnabledByGameBehaviourType(_model->Type());
}

// GetFullRounds throws when the room contains a turn of a round that the manager hasn't reached.
// The caller then gets an empty list, and the way home is put off with CallAfter so that the
// screen isn't left while the caller is still at work.
FullRounds ClassicGameViewController::TryGetFullRounds() {
  if (!_roundManager) return {};
  try {
    return _roundManager->GetFullRounds();
  } catch (const std::out_of_range& error) {
    CrashReportModule::LogException(error);
    _roundManager->CleanUp();
    CallAfter(0, [this] { GoHomeWithMessage(); });
    return {};
  }
}

// ---- opening

void ClassicGameViewController::SetModel(const ui::ViewModelRef& viewModel) {
  const auto model = ui::ModelAs<IGameViewModel>(viewModel);
  // An unsuitable model is refused before anything is touched, so a running game stays as it is.
  if (!model) return Log::Error("[GameViewController] Attempting to initialize with a null or invalid IGameViewModel");
  // Stages left from an earlier visit are cleared only on a fresh opening. When SetModel follows a
  // search, the matching view stays until the next stage replaces it.
  if (!std::exchange(_isOpen, true)) _displayer->PopAll();  // it may be opened again while it still hides
  // The manager belongs to the previous model, so it goes first; OpenGame creates the next one,
  // and during a search there is none.
  DropRoundManager();
  _model = model;
  Broadcaster::Publish(OnGameViewChanged{.Activated = true});
  DuelModel() && DuelModel()->IsMatchmaking ? StartMatchmaking() : OpenGame();
}

void ClassicGameViewController::StartMatchmaking() {
  GameSounds::PlayRandomGameSearchStartNew();
  // Survives until the second SetModel reaches OpenGame, which uses it to tell a new match from a
  // game opened out of the menu.
  _didMatchMake = true;
  GameViewHeader().UpdateState();
  GameViewHeader().ClearHeader();
  ShowSubView(*_matchingView);

  MultiplayerFramework* framework = MultiplayerFrameworkProvider::Instance().GetService();
  // With no framework the search becomes a promise that is already rejected, so this case takes
  // the same way out as a search that fails.
  const auto search =
      framework
          ? framework->MatchMakingModule.StartMatchmaking({.matchmakerTemplateName = {DuelRules::MatchmakerTemplate}})
          : Promise<multiplayer::MatchmakingResult>::Rejected(std::logic_error("nobody is logged in"));
  // Whoever left and came back waits for the same search a second time.
  search
      .Then(this,
            [this, model = _model](const multiplayer::MatchmakingResult& result) {
              // If another game was opened during the search, the model differs and the result is
              // dropped.
              if (_model == model) GoToMatchmadeRoom(result.RoomId);
            })
      .Catch(this, [this, model = _model](const std::exception& error) {
        if (_model != model) return;
        Log::Error(error.what());
        // The text is copied because the exception needn't outlive this handler, while the call
        // comes later.
        CallAfter(0, [this, message = std::string(error.what())] { LeaveFailedSearch(message); });
      });
}

void ClassicGameViewController::GoToMatchmadeRoom(const std::string& roomId) {
  auto* matching = dynamic_cast<ClassicMatchingViewController*>(_displayer->GetCurrentView());
  // The room is entered only if the matching view is still the current one; a player who has left
  // or moved on isn't pulled into the game.
  if (!matching || !_isOpen) return;
  const auto room = RoomService::Instance().TryGetRoom(roomId);
  if (!room) {
    Log::Error("Couldn't find a room");
    return BackToMainView();
  }
  // No sounds while another view lies on top of this one.
  if (ui::UISystem::Instance()->GetCurrentView() == this) {
    GameSounds::PlayRandomGameSearchPlayerFound();
    GameSounds::PlayRandomGameSearchToStatsView(0.5f);
  }
  // Handed to the matching view, which gets the opponent first. Since the player may leave before
  // it is called, it tests again whether the screen is open.
  const auto open = [this, roomId] {
    if (_isOpen)
      SetModel(std::make_shared<ClassicDefaultGameViewModel>(ClassicDefaultGameViewModel::StartReasons::RandomOpponent,
                                                             roomId));
  };
  matching->OnMatchMakingComplete(Duel::GetOpponent(*room), {this, open});
}

void ClassicGameViewController::OpenGame() {
  try {
    // If this throws, the manager stays null, as DropRoundManager left it, and the handlers that
    // test for it do nothing until the screen closes.
    _roundManager = _model->CreateRoundManager();
  } catch (const std::exception& error) {
    Log::Error(error.what());
    GameViewHeader().ClearHeader();
    CallAfter(0, [this] { GoHomeWithMessage(); });  // by then this view is among those that can be closed
    return;
  }
  _roundManager->OnStateChanged.Add({this, &ClassicGameViewController::OnStateChanged});
  _roundManager->OnAnswerSelected.Add({this, &ClassicGameViewController::OnAnswerSelected});
  // GameAnalytics picks up the manager in its constructor, so it can't be built any earlier than
  // this.
  const GameAnalytics analytics(*this);
  _gameMode = analytics.EnterGameMode();
  analytics.GameOpened();

  // A duel that ended while the player was away opens with its result; otherwise the overview
  // comes first and an advertisement is loaded in advance.
  if (HasUnrevealedResult()) {
    ShowMatchResultView(true);
  } else {
    // After a search this passes false, which makes ShowStatsView play its transition sound.
    ShowStatsView(!_didMatchMake);
    ads::AdsService::Instance().Interstital.Load();
  }
  TryDownloadCategoryImage(_model->GetCardPicture());
  _didMatchMake = false;
}

void ClassicGameViewController::DropRoundManager() {
  // The member is emptied before Dispose runs, so whatever asks for the manager during disposal
  // finds none.
  if (const auto manager = std::move(_roundManager)) manager->Dispose();
}

// Needs a duel, a finished game and a result that RevealResultHelper doesn't list as revealed yet;
// a quiz never qualifies.
bool ClassicGameViewController::HasUnrevealedResult() const {
  return DuelModel() && _roundManager && _roundManager->GetGameStatus() == Status::Finished &&
         !RevealResultHelper::ResultIsRevealed(DuelModel()->RoomId);
}

void ClassicGameViewController::TryDownloadCategoryImage(const std::string& url) {
  CategoryImageTextureDownloadData = nullptr;
  if (url.empty()) return;
  // The callback holds this record and not the screen. A picture that arrives after another game
  // was opened fills its own old record and leaves the new one alone.
  const auto download = CategoryImageTextureDownloadData = std::make_shared<questions::TextureDownloadData>();
  services::CloudImageCache::Instance().Get(url, [download](const SpriteRef& picture) {
    *download = {picture, questions::TextureDownloadData::Status::Completed};
  });
}

// ---- the turn

void ClassicGameViewController::StartTurn() {
  if (!_roundManager || !IsShowing(*_statsView)) return;
  if (!platform::Device::Get().IsOnline()) return ui::UISystem::Instance()->ShowNoInternetConnectionPopup();
  // Has to precede StartTurn, because TurnStarted judges by the state before the turn: round index
  // 0 and possibly a game that is still RandomUnstarted.
  GameAnalytics(*this).TurnStarted();
  _roundManager->StartTurn();
}

void ClassicGameViewController::SelectCategoryById(const std::string& categoryId) {
  if (_roundManager) _roundManager->SelectCategoryById(categoryId);
}

void ClassicGameViewController::OnStateChanged(const ClassicRoundState& changed) {
  const ClassicRoundState state = changed;  // the overview lets the manager move on
  // While the turn goes on, the advertisements that may follow it are fetched in advance.
  if (state.CompletionState == RoundCompletionState::Ongoing) {
    ads::AdsService::Instance().Interstital.Load();
    ads::CrosspromoHelper::WarmUpPlacement("select_category");
  }

  switch (state.ViewState) {
    case RoundViewState::None:
      return Log::Error("RoundViewState is RoundViewState.None in OnStateChanged");
    case RoundViewState::Matching:
      // StartMatchmaking has shown this stage itself.
      return;
    case RoundViewState::CategoryView:
      return ShowCategoriesView();
    case RoundViewState::QuestionView:
      return ShowQuestionView(state);
    case RoundViewState::StatsView:
      // Tracking and AfterRound come before ShowStatsView, as both read the manager's round index,
      // which may change once the overview shows.
      GameAnalytics(*this).RoundFinished();
      // Compares by the order of the enumerators: a state declared after StepCompleted brings
      // neither a prompt nor an advertisement.
      if (state.CompletionState <= RoundCompletionState::StepCompleted) AfterRound(state);
      if (state.CompletionState == RoundCompletionState::MatchCompleted) _model->OnFinished(*this);
      // Harmless if the manager has been dropped in the meantime, since ShowStatsView then returns
      // at once.
      return ShowStatsView(false);
    case RoundViewState::MatchResult:
      GameAnalytics(*this).FinalRoundFinished();
      ads::CrosspromoHelper::IncreaseSessionCount();
      return ShowMatchResultView(false);
  }
}

void ClassicGameViewController::OnAnswerSelected(const questions::AnswerDataModel& answer) {
  GameViewHeader().SetRoundQuestionState(answer.questionIndex, GetQuestionStateFromAnswerIndex(answer.index), false);
}

// ---- the stages

bool ClassicGameViewController::IsShowing(const UIViewController& subView) const {
  const UIViewController* current = _displayer->GetCurrentView();
  return _isOpen && current && current->IsView(subView);
}

void ClassicGameViewController::ShowSubView(const UIViewController& subView, const ui::ViewModelRef& model,
                                            const ClipRef& clip) {
  // A new stage is the answer that was being waited for, so the waiting ends here.
  SetWaitingForServer(false);
  // Runs when the displayer reports the view as shown. The coin counter has to wait for that,
  // because it asks which view is current.
  const auto shown = [this](UIViewController* view) {
    UpdateCoinCounter();
    if (view) tracking::Tracking::TrackGuiShown(view->GetTag(), view->GetTrackingValue());
  };
  _displayer->ShowView(&subView, model, this, clip, {this, shown});
}

void ClassicGameViewController::ShowCategoriesView() {
  const auto room = TryGetCurrentRoom();
  // Without a room the game is empty, so the test below fails on 0 rounds (0 >= 0) and the turn is
  // given up instead of reading past the end.
  const auto game = room ? Duel::GetQuestionsData(*room) : questions::QuestionsDataModel();
  const size_t round = _roundManager->RoundIndex();
  if (round >= game.rounds.size() || game.rounds[round].categories.empty())
    return GiveUpTurn("there are no categories to choose from");
  ShowSubView(*_categoriesView);
  GameViewHeader().UpdateState();
}

void ClassicGameViewController::ShowQuestionView(const ClassicRoundState& state) {
  const auto model = _roundManager->GetQuestions();
  // No model at all is reported as a missing room; a model with no questions, or an invalid one,
  // ends the turn instead.
  if (!model) return ReportMissingRoom(state);
  if (model->Questions.empty() || !model->IsValid()) return GiveUpTurn("there are no questions to show");
  // Tracked only once there is something to show, so a turn given up above doesn't count as a
  // started round.
  GameAnalytics(*this).RoundStarted();
  ShowSubView(*_questionView, model);
  GameViewHeader().SetRoundIndex(_roundManager->RoundIndex());
  GameViewHeader().UpdateState();
}

void ClassicGameViewController::ShowStatsView(bool fromMenu) {
  if (!_roundManager) return;
  // This can also be called without an event from the manager, as OpenGame does, so the manager is
  // told which stage is on show.
  _roundManager->RoundState().ViewState = RoundViewState::StatsView;
  ShowSubView(*_statsView);
  GameViewHeader().UpdateState();
  if (!fromMenu) GameSounds::PlayRandomGameSearchToStatsView(0);
}

void ClassicGameViewController::ShowMatchResultView(bool fromMenu) {
  const auto model = std::make_shared<MatchResultViewModel>();
  model->room = TryGetCurrentRoom();
  model->fromMenu = fromMenu;
  // A quiz has no room and therefore can't get a result view here.
  if (!model->room) return GoHomeWithMessage();

  // Whoever made the last move has reported the end already.
  const auto localPlayer = Duel::GetLocalPlayer(*model->room);
  // Skipped only when the result is opened from the menu and the local player made the last move.
  // If the opponent made it, opening from the menu is the first chance to report the end, so the
  // scores are worked out and tracked now.
  if (!fromMenu || !localPlayer || Duel::GetLastTurnInvokerUserId(*model->room) != localPlayer->userId) {
    const auto stats = ClassicGameStats::Of(*model->room, _roundManager->RoundIndex());
    GameAnalytics(*this).GameFinished(stats);
    model->playerScore = stats.LocalUserScore;
    model->opponentScore = stats.OpponentUserScore;
  }
  _roundManager->RoundState().ViewState = RoundViewState::MatchResult;
  // Out of the menu the reset clip is used; at the end of a running game it is the clip for
  // showing the result.
  ShowSubView(*_matchResultView, model, fromMenu ? _resultResetClip : _resultShowClip);
  GameViewHeader().UpdateState();
  if (fromMenu) GameViewHeader().ClearHeader();
}

void ClassicGameViewController::RevealResultIfDue() {
  // Passes false although no turn of the player led here, so the scores are filled in and the end
  // is tracked.
  if (HasUnrevealedResult()) ShowMatchResultView(false);
}

std::string ClassicGameViewController::GetTrackingValue() const { return _model ? _model->GetTrackingValue() : ""; }

const Register<ClassicGameViewController> registered;

}  // namespace vexmo::duel
