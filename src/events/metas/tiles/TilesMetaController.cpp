/*
 * Runs a tiles event from the board to the game and back. Initialize builds a TilesModel and
 * connects its signals, and Show picks the state of the board. A tap either unlocks a category or
 * goes through StartPurchaseEntry and StartGame into a session, whose score comes back in
 * OnSessionResult and can raise the event score. The progress lives in the model and is written
 * out with SaveState; NeedForNext has to be refreshed by UpdateModel before CanProgress is asked.
 */
#include "events/framework/AbstractMetaController.h"
#include "events/framework/EventSessionTracking.h"
#include "events/framework/GameEventService.h"
#include "events/leagues/SlottedLeagueHelpers.h"
#include "events/metas/tiles/TilesHelpers.h"
#include "events/metas/tiles/TilesModel.h"
#include "events/shell/EventMainView.h"
#include "services/audio/AudioManager.h"
#include "tracking/CrashReportModule.h"
#include "tracking/typed/TrackingParameters.h"

namespace vexmo::events {

// A board of categories that the event score unlocks one by one. That score is the sum of their best games.
class TilesMetaController : public AbstractMetaController {
 public:
  void Initialize(const std::shared_ptr<EventData>& event, EventMainView& mainView) override {
    AbstractMetaController::Initialize(event, mainView);
    _popLeaderboard = false;
    _model = std::make_shared<TilesModel>();
    _model->TilesConfig = event->CustomData().UseAppSettings ? TilesHelpers::ApplyOverridesAndGetConfig(*event)
                                                             : GetCustomConfig<TilesConfig>().value_or(TilesConfig());
    // Refused here, before the state is read or a signal connected, as clicks and games look their
    // category up in this list.
    if (_model->TilesConfig.Categories.empty()) throw std::runtime_error("its board has no categories");
    _model->EventData = event;
    _model->PlayerState = _state;
    ReadState();
    _model->HasLeagues = SlottedLeagueHelpers::EnabledLeagues(event.get());
    if (_model->HasLeagues) _model->Chest = SlottedLeagueHelpers::GetChestData(*event);

    _model->OnStateChanged.Add({this, &TilesMetaController::OnStateChanged});
    _model->OnCategoryClick.Add({this, &TilesMetaController::OnCategoryClicked});
    _model->OnKeyAnimationFinished.Add({this, &TilesMetaController::OnKeyAnimationFinished});
    _model->OnClaimReward.Add({this, &TilesMetaController::OnClaimReward});
    mainView.OnLeaderboardButtonPressed.Add({this, &TilesMetaController::OnLeaderBoardButton});
    mainView.ChangeLeaderBoardSortingOrder({});
    EnableMainViewComponents({});
  }

  void UpdateModel() override {
    const TilesCustomPlayerState& progress = _model->CustomPlayerState;
    _model->NeedForNext = TilesHelpers::GetNeededScoreForXCategories(_model->TilesConfig, progress.UnlockedCount());
    _model->BarFromPerc = GetBarShare(progress.SeenFullScore);
    _model->BarToPerc = GetBarShare(_state->Score);
    if (View()) View()->SetModel(_model);
  }

  void Show() override {
    // Comes before SeenFullScore is raised below; the other way round the bar would start where it
    // ends.
    UpdateModel();
    // After a game the leaderboard covers the board at once, and the bar keeps its move for the way back.
    if (!_popLeaderboard) _model->CustomPlayerState.SeenFullScore = _state->Score;

    // The first that applies wins: the onboarding for a player without a league, then a due
    // unlock, then the forced leaderboard, then the free choice.
    if (_model->HasLeagues && !SlottedLeagueHelpers::GetPlayerLeague(*_event))
      _model->SetState(TilesState::MetaLeaguesOnboarding);
    else if (CanProgress())
      _model->SetState(TilesState::MetaUnlockCategory);
    else
      _model->SetState(ShouldForceLeaderboard() ? TilesState::MetaForceLeaderboard : TilesState::MetaSelectCategory);
    // The exchange clears the flag, so one game opens the leaderboard once.
    if (std::exchange(_popLeaderboard, false)) _mainView->OnLeaderboardButton();
  }

  void OnBackButton() override { Service().CloseEvent(); }

  void OnSessionResult(SessionResult& result) override {
    Log::Information("Received result from game, score: {}", result.score);
    // Set before the early return, so a lost or weaker game leads to the leaderboard as well.
    _popLeaderboard = true;
    TilesCustomPlayerState& progress = _model->CustomPlayerState;
    // For a negative index the category chosen last is taken.
    const int category = result.index >= 0 ? result.index : _currentIndex;
    if (!result.didWin || result.score <= progress.BestScore(category)) return;

    if (const int most = _model->TilesConfig.MaxScore; result.score > most) {
      tracking::CrashReportModule::LogError(
          fmt::format("Capping player category score. Got: {}, Expected: {}", result.score, most));
      result.score = most;
    }
    // The sum is taken after the new best is in: with bests of 4 and 7, a 6 in the first makes 13.
    progress.SetBestScore(category, result.score);
    _state->Score = progress.GetFullScore();
    SaveState();
  }

  void ReadState() override { _model->CustomPlayerState = TilesCustomPlayerState::Parse(_state->CustomState); }

  void SaveState() override { AbstractMetaController::SaveState(_model->CustomPlayerState); }
  bool HasLeaderboard() const override { return true; }
  // Compares with the NeedForNext of the last UpdateModel, which is not worked out again here.
  bool CanProgress() const override { return _state->Score >= _model->NeedForNext && _model->LockedCategoryExists(); }

  bool CanStillWin() const override {
    return _model->CustomPlayerState.BestScore(_currentIndex) < _model->TilesConfig.MaxScore;
  }

  std::string GetBoardType(const EventParticipant* participant) const override {
    return participant ? std::to_string(TilesCustomPlayerState::Parse(participant->State.CustomState).UnlockedCount())
                       : "";
  }

 private:
  static constexpr int HighlightedLeaderboardSortingOrder = 4;

  // Towards the next tile, and behind the last one towards the chest.
  float GetBarShare(int score) const {
    if (_model->LockedCategoryExists())
      return TilesHelpers::GetPercentageToNextUnlock(_model->TilesConfig, _model->CustomPlayerState, score);
    return GetPercentageToChestUnlock(score);
  }

  float GetPercentageToChestUnlock(int score) const {
    if (!_model->Chest) return 0;
    // A score of 30 towards a chest at 40 gives 0.75; a chest at 0 counts as full, which also
    // avoids the division.
    return _model->Chest->Score > 0 ? std::max(0.f, float(score) / float(_model->Chest->Score)) : 1;
  }

  bool ShouldForceLeaderboard() const {
    const int after = _model->TilesConfig.ForceLeaderboardAfterPlayedCategories;
    const TilesCustomPlayerState& progress = _model->CustomPlayerState;
    return after > 0 && std::ssize(progress.PlayedCategoryIndices) >= after && !progress.HasForcedLeaderboard;
  }

  // True as well while the board of a closed event slides away.
  bool CloseIfOver() {
    // Another event may be the current one by now, so nothing is closed here.
    if (Service().CurrentEventData() != _event) return true;
    if (_event->GetEventState() == EventState::Active) return false;
    Service().CloseEvent();
    return true;
  }

  void OnCategoryClicked(int category) {
    if (CloseIfOver()) return;
    const bool isUnlocked = _model->CustomPlayerState.IsUnlocked(category);
    if (_model->State() == TilesState::MetaSelectCategory && isUnlocked) return StartPurchaseEntry(category);
    if (_model->State() == TilesState::MetaUnlockCategory && !isUnlocked) Unlock(category);
  }

  void Unlock(int category) {
    if (auto* audio = services::AudioManager::Instance()) audio->PlayAudio(services::AudioEnum::StreakLockUnlocks);
    // A score of 0 is what marks the category as unlocked, and it is saved before the view is
    // told.
    _model->CustomPlayerState.SetBestScore(category, 0);
    SaveState();
    _model->OnCategoryUnlocked(category);
    // Raises NeedForNext for the new count before CanProgress is asked below: with steps {5, 10}
    // and a score of 7, the second unlock lifts it from 5 to 15, so the choice of a category
    // follows.
    UpdateModel();

    const TilesCategory& tile = _model->TilesConfig.Categories[category];
    tracking::TrackingParameters::StartGameRound(tile.Id);
    EventSessionTracking::TrackChallengeStarted(
        tile.LevelConfig.QuestionParams.QuestionIds.value_or(std::vector{tile.Id}));
    _model->SetState(CanProgress() ? TilesState::MetaUnlockCategory : TilesState::MetaSelectCategory);
  }

  void OnKeyAnimationFinished(int category) {
    if (CloseIfOver()) return;
    if (ShouldForceLeaderboard())
      _model->SetState(TilesState::MetaForceLeaderboard);
    else if (_model->CustomPlayerState.UnlockedCount() == 1)
      StartPurchaseEntry(category);  // the first unlock leads straight into the first game
  }

  void StartPurchaseEntry(int category) {
    _currentIndex = category;
    const TilesConfig& config = _model->TilesConfig;
    const auto onResult = [this, category](const EventPurchaseData& purchase) {
      // The event can end while the purchase is open, so that is checked first, even for a failed
      // purchase.
      if (!CloseIfOver() && purchase.Result) StartGame(category, purchase);
    };
    _mainView->PurchaseEntry({this, onResult}, {config.Categories[category],
                                                _model->CustomPlayerState.BestScore(category), config.MaxScore});
  }

  void StartGame(int category, const EventPurchaseData& purchase) {
    TilesCustomPlayerState& progress = _model->CustomPlayerState;
    // Noted when the game starts and just once per category, so an abandoned game counts and a
    // repeat does not.
    if (std::ranges::count(progress.PlayedCategoryIndices, category) == 0) {
      progress.PlayedCategoryIndices.push_back(category);
      SaveState();
    }
    // A copy, so the high score and goal of this game stay out of the config.
    LevelConfig level = _model->TilesConfig.Categories[category].LevelConfig;
    level.Highscore = progress.BestScore(category);
    // With a best of 4 here, an event score of 11 and a goal of 15, the target is 4 + 15 - 11 = 8,
    // as lifting this category from 4 to 8 adds the missing 4.
    if (const int goal = _model->NextGoal(); goal > 0) level.ScoreGoal = level.Highscore + goal - _state->Score;
    _model->SetState(TilesState::MetaLoading);
    StartGameSession(level, purchase);
  }

  void OnStateChanged(TilesState state) {
    using enum EventMainViewComponents;
    const bool isForced = state == TilesState::MetaForceLeaderboard;
    _mainView->ChangeLeaderBoardSortingOrder(isForced ? std::optional(HighlightedLeaderboardSortingOrder)
                                                      : std::nullopt);
    // States named in neither branch keep the components as they are.
    if (isForced || state == TilesState::MetaSelectCategory || state == TilesState::MetaUnlockCategory)
      EnableMainViewComponents({Currency, LeaderboardButton, EnergyBar, BackButton});
    else if (state == TilesState::MetaLoading)
      EnableMainViewComponents({});
  }

  // The leaderboard shows by now, with a top bar of its own; the board finds its state at the next showing.
  void OnLeaderBoardButton() {
    // A press in another state is an ordinary visit and must not use up the forced one.
    if (_model->State() != TilesState::MetaForceLeaderboard) return;
    _model->CustomPlayerState.HasForcedLeaderboard = true;
    SaveState();
    _mainView->ChangeLeaderBoardSortingOrder({});
  }

  void OnClaimReward() {
    _model->CustomPlayerState.HasClaimedChest = true;
    SaveState();
  }

  std::shared_ptr<TilesModel> _model;
  int _currentIndex = 0;  // the chosen category
  // Set by OnSessionResult and used up by the next Show.
  bool _popLeaderboard = false;
};

const Register<TilesMetaController> registered;

}  // namespace vexmo::events
