/*
 * Shows a TilesModel on screen and passes taps back through the model's events. The first SetModel
 * subscribes and sets up the league parts; that call and each later one redraw bar, tiles and
 * chest. State changes choose between loader and board and move the shade. An unlock starts the
 * key flight, which ends by raising OnKeyAnimationFinished. Flight and fade overlap and share one
 * interaction blocker, each through a flag of its own.
 */
#include "engine/canvas/CanvasGroup.h"
#include "engine/objects/ComponentClass.h"
#include "events/framework/ComponentViews.h"
#include "events/metas/tiles/CategoryTile.h"
#include "events/metas/tiles/TilesScoreBar.h"
#include "events/views/leagues/LeagueCarousel.h"
#include "events/views/leagues/LeagueChestController.h"
#include "services/texts/ScriptLocalization.h"
#include "ui/widgets/buttons/InfoButton.h"
#include "ui/widgets/effects/LoaderSmall.h"

namespace vexmo::events {

// The board: tiles, the bar towards the next key, and in leagues the ladder and the chest.
class TilesView : public MetaComponentView {
 public:
  // A screen has one model for life, which is given again whenever it has changed.
  void SetModel(const ui::ViewModelRef& viewModel) override {
    const auto model = ui::ModelAs<TilesModel>(viewModel);
    if (!model) return;
    // The exchange gives back the former model, which is null only the first time. Subscribing
    // again on later calls would fly the key twice for one unlock.
    if (!std::exchange(_model, model)) {
      _model->OnStateChanged.Add({this, &TilesView::OnStateChanged});
      _model->OnCategoryUnlocked.Add({this, [this](int category) { StartRoutine(FlyKey(category)); }});
      _title->Content = _model->EventData->GetDisplayName();
      ShowLeagues();

      // A reference into the model, so the cut counts for its rules too: with 12 categories and 9
      // tiles, LockedCategoryExists turns false after 9 unlocks. It comes before the redraws
      // below, which read the same list.
      auto& categories = _model->TilesConfig.Categories;
      if (categories.size() > _tiles.size()) {
        Log::Error("More categories than tiles available");
        categories.resize(_tiles.size());  // or the board would wait for an unlock that no tap can make
      }
    }
    UpdateScoreBar(true);
    UpdateCategories();
    UpdateChest();
  }

  static constexpr auto Fields() {
    using V = TilesView;
    return ExtendFields<UIViewController>(
        Field("title", &V::_title), Field("description", &V::_desc), Field("plainHeader", &V::_plainHeader),
        Field("tiles", &V::_tiles), Field("bar", &V::_bar), Field("key", &V::_key), Field("keyCanvas", &V::_keyCanvas),
        Field("content", &V::_content), Field("loader", &V::_loader), Field("texts", &V::_textCanvas),
        Field("shade", &V::_blockingBackground), Field("shadeText", &V::_blockingBackgroundText),
        Field("mascot", &V::_mascot), Field("interactionBlocker", &V::_interactionBlocker),
        Field("leagueCarousel", &V::_leagueCarousel), Field("onboardingCarousel", &V::_onboardingCarousel),
        Field("leaguesOnboarding", &V::_leaguesOnboarding), Field("infoButton", &V::_infoButton),
        Field("leagueChest", &V::_leagueChest));
  }

 private:
  void ShowLeagues() {
    const EventData& event = *_model->EventData;
    _plainHeader->SetActive(!_model->HasLeagues);
    _leagueCarousel->Object().SetActive(_model->HasLeagues);
    _infoButton->Object().SetActive(_model->HasLeagues && !event.GetEventDescription().empty());
    _leagueChest->Object().SetActive(_model->Chest.has_value());
    if (!_model->HasLeagues) return;

    LeagueCarouselViewModel ladder{SlottedLeagueHelpers::GetSettings(event).Leagues,
                                   SlottedLeagueHelpers::GetRoomLeagueOrDefault(event).value_or("")};
    _leagueCarousel->SetModel(ladder);
    ladder.ShouldShowName = false;
    _onboardingCarousel->SetModel(ladder);
    _infoButton->SetLocalizationKey(event.GetEventDescription());
    if (!_model->Chest) return;
    // A claimed chest makes IsChestNext false, so this redraw takes the goal out of the text and
    // leaves the bar without a target.
    const auto onOpened = [this] {
      UpdateScoreBar(false);
      UpdateChest();
    };
    _leagueChest->Init(event, *_model->Chest, {this, [this] { _model->OnClaimReward(); }}, {this, onOpened});
  }

  void UpdateScoreBar(bool animate) {
    TilesScoreBar::Progress progress{.From = _model->BarFromPerc,
                                     .To = _model->BarToPerc,
                                     .Text = std::to_string(_model->PlayerState->Score),
                                     .ScoreIcon = _model->TilesConfig.ScoreIcon,
                                     .IsKeyAnimating = _animatingKey};
    // A score of 30 reads "30/50" with a goal of 50, and plain "30" with a goal of 0.
    if (const int goal = _model->NextGoal(); goal > 0) progress.Text += fmt::format("/{}", goal);
    // During a flight the key keeps its usual sprite, even if the chest has just become next.
    // FlyKey redraws the bar once it has landed.
    if (_model->IsChestNext() && !_animatingKey) progress.League = _model->Chest->League;
    // Not the same as a goal above 0: a free tile has the goal 0 and is still a target.
    progress.TargetExists = _model->LockedCategoryExists() || _model->IsChestNext();
    _bar->UpdateUI(progress, animate);
  }

  void UpdateCategories() {
    const TilesConfig& config = _model->TilesConfig;
    for (int index = 0; index < std::ssize(_tiles); ++index) {
      const bool isUsed = index < std::ssize(config.Categories);
      _tiles[index]->Object().SetActive(isUsed);
      // The index is captured by value, so each tile reports its own number when tapped.
      if (isUsed)
        _tiles[index]->UpdateUI(config.Categories[index], _model->CustomPlayerState.BestScore(index), config,
                                {this, [this, index] { _model->OnCategoryClick(index); }});
    }
  }

  void UpdateChest() {
    // The chest counts from 0 until the last tile is open: a score of 80 is passed as 0 while one
    // is locked, and as 80 afterwards.
    if (_model->Chest)
      _leagueChest->UpdateChest(_model->LockedCategoryExists() ? 0 : _model->PlayerState->Score,
                                _model->CustomPlayerState.HasClaimedChest);
  }

  void OnStateChanged(TilesState state) {
    // The model may report a state when this view is gone or hidden. IsAlive is asked first, so
    // that Canvas() is reached only on a living view.
    if (!IsAlive() || !Canvas()->IsVisible) return;
    const bool showsBoard = state != TilesState::MetaLoading && state != TilesState::Game;
    _loader->SetActive(state == TilesState::MetaLoading);
    _content->SetActive(showsBoard);
    _leaguesOnboarding->SetActive(state == TilesState::MetaLeaguesOnboarding);
    SetDescriptions(state);
    if (showsBoard)
      for (const auto& tile : _tiles)
        if (tile->Object().IsActive()) tile->UpdateState(state);

    SetBlockingBackground(state);
  }

  // States other than unlocking and selecting leave the description as it was.
  void SetDescriptions(TilesState state) {
    const bool isFirst = _model->CustomPlayerState.UnlockedCount() == 0;
    _mascot->SetActive(state == TilesState::MetaForceLeaderboard);
    _blockingBackgroundText->Object().SetActive(state != TilesState::MetaForceLeaderboard);
    if (state == TilesState::MetaUnlockCategory) {
      const std::string pickFirst = Terms::event_pick_your_first_category();
      _desc->Content = isFirst ? pickFirst : Terms::game_pick_a_category();
      _blockingBackgroundText->Content = isFirst ? pickFirst : Terms::question_streak_unlock_category();
    } else if (state == TilesState::MetaSelectCategory) {
      // The last text is for a board that is all open but not perfect: with 9 categories and a
      // MaxScore of 10, that is a full score below 90.
      _desc->Content = _model->LockedCategoryExists() || _model->IsPerfect()
                           ? _model->EventData->GetDisplayDescription()
                           : Terms::question_streak_you_can_still_play();
    }
  }

  void SetBlockingBackground(TilesState state) {
    const bool isDimmed = state == TilesState::MetaUnlockCategory || state == TilesState::MetaForceLeaderboard;
    // Going from MetaUnlockCategory to MetaForceLeaderboard keeps the shade as it is, without a
    // second fade.
    if (std::exchange(_isDimmed, isDimmed) == isDimmed) return;
    // An older fade still in its wait would otherwise wake up later and pull the shade the other
    // way.
    _fade.Stop();
    _fade = StartRoutine(FadeBlockingBackground(isDimmed));
  }

  Routine FadeBlockingBackground(bool isDimmed) {
    constexpr double length = 0.7;
    Tween::StopAllOf(*_blockingBackground);
    Tween::StopAllOf(*_textCanvas);
    // A fade that is stopped midway never clears this flag. The one that replaces it sets it again
    // and clears it at its own end.
    _isFading = true;
    UpdateBlocker();
    // Shown before the fade in either direction, and hidden only after fading out, or the fade
    // would not be seen.
    _blockingBackground->Object().SetActive(true);
    if (!isDimmed) co_await Seconds{length};  // while the key flies

    // Not awaited, so the texts fade out while the shade fades in, and the reverse.
    Tween::Alpha(*_textCanvas, isDimmed ? 0 : 1, length);
    co_await Tween::Alpha(*_blockingBackground, isDimmed ? 1 : 0, length);
    _blockingBackground->Object().SetActive(isDimmed);
    _isFading = false;
    UpdateBlocker();
  }

  // Moves the key to the tile in 0.7 s, then waits 0.4 s and shrinks it for 0.7 s, so the finish
  // is reported after about 1.8 s.
  Routine FlyKey(int category) {
    constexpr int aboveAll = 5;
    _animatingKey = true;
    UpdateBlocker();
    Tween::StopAllOf(*_key);
    _key->Transform.Scale = {1, 1, 1};
    _keyCanvas->SortingOrder = aboveAll;
    // Read before the move. The key is put back here while its scale is 0, so the jump is not
    // seen.
    const Vector2 home = _key->Transform.AnchoredPosition;
    _tiles[category]->UnlockAnimation();
    co_await Tween::Position(*_key, _tiles[category]->GetLockPosition({-13.6f, -45}), 0.7);
    co_await Tween::Scale(*_key, 0, 0.7).Delay(0.4);

    _keyCanvas->SortingOrder.reset();
    _key->Transform.AnchoredPosition = home;
    // Growing back is not awaited. A new flight may begin meanwhile, which is why the start stops
    // the key's tweens and resets its scale.
    Tween::Scale(*_key, 1, 0.7).Delay(0.4);
    // Cleared before the bar is redrawn, since UpdateScoreBar reads it. The model is told last,
    // when the key is home and the bar up to date.
    _animatingKey = false;
    UpdateBlocker();
    UpdateScoreBar(false);
    _model->OnKeyAnimationFinished(category);
  }

  // Either flag is enough to block, so whichever animation ends first does not free the board
  // while the other runs.
  void UpdateBlocker() { _interactionBlocker->SetActive(_animatingKey || _isFading); }

  Ref<Text> _title, _desc, _blockingBackgroundText;
  std::vector<Ref<CategoryTile>> _tiles;
  Ref<TilesScoreBar> _bar;
  Ref<GameObject> _plainHeader, _key, _content, _mascot, _interactionBlocker, _leaguesOnboarding;
  Ref<vexmo::Canvas> _keyCanvas;
  Ref<ui::LoaderSmall> _loader;
  Ref<CanvasGroup> _textCanvas, _blockingBackground;
  Ref<LeagueCarousel> _leagueCarousel, _onboardingCarousel;
  Ref<ui::InfoButton> _infoButton;
  Ref<LeagueChestController> _leagueChest;

  std::shared_ptr<TilesModel> _model;
  RoutineHandle _fade;
  // _isDimmed is where the shade is heading, not what it shows during a fade.
  bool _isDimmed = false, _isFading = false, _animatingKey = false;
};

const Register<TilesView> registered;

}  // namespace vexmo::events
